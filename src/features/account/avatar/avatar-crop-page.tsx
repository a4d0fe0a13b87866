import { useRef } from 'react';
import type { PickedPicture } from '@/core/files/pick-picture';
import { useTranslation } from '@/i18n/use-translation';
import { CropPage } from '@/ui/crop/crop-page';
import { type CropViewHandle, CropZoomCropView } from '@/ui/crop/crop-zoom-crop-view';
import { useSingleRun } from '@/ui/widgets/use-single-run';
import { type CutAvatar, cutAvatar } from './cut-avatar';

interface AvatarCropPageProps {
  picture: PickedPicture;
  onCut: (avatar: CutAvatar) => void;
  onFail: (error: unknown) => void;
  onCancel: () => void;
}

export function AvatarCropPage({ picture, onCut, onFail, onCancel }: AvatarCropPageProps) {
  const { t } = useTranslation();
  const view = useRef<CropViewHandle>(null);
  const { isRunning, run } = useSingleRun();

  const confirm = () =>
    void run(async (isShown) => {
      try {
        if (!view.current) return;
        const avatar = await cutAvatar(picture, view.current.crop().crop);
        if (isShown()) onCut(avatar);
      } catch (error) {
        if (isShown()) onFail(error);
      }
    });
  return (
    <CropPage
      confirmText={t('common.buttons.choose')}
      processingText={t('common.messages.loading')}
      isProcessing={isRunning}
      notice={t('common.avatar.selectCropArea')}
      onCancel={onCancel}
      onConfirm={confirm}
    >
      <CropZoomCropView ref={view} image={picture} ratio={1} isRound />
    </CropPage>
  );
}
