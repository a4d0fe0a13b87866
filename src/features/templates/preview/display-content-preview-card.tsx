import { DisplayContentPendingBadge } from '@/features/devices/shared/display-content-pending-badge';
import { SimpleTemplatePreview, type SimpleTemplatePreviewProps } from './simple-template-preview';
import { useSteadyPicture } from './use-steady-picture';

interface DisplayContentPreviewCardProps
  extends Pick<
    SimpleTemplatePreviewProps,
    | 'previewTitle'
    | 'imageUrl'
    | 'thumbnailUrl'
    | 'contentKey'
    | 'initialAspectRatio'
    | 'updatedLabel'
    | 'updatedAtText'
    | 'previewModalButtons'
  > {
  /** The picture is still on its way to the device. */
  pending: boolean;
  pendingLabel?: string;
}

/** What a device shows, or is about to show. */
export const DisplayContentPreviewCard = ({
  pending,
  pendingLabel,
  ...preview
}: DisplayContentPreviewCardProps) => {
  const steady = useSteadyPicture(preview);
  return (
    <SimpleTemplatePreview
      {...preview}
      {...steady}
      transitionDuration={0}
      cardClassName="my-0"
      updatedAtText={pending ? undefined : steady.updatedAtText}
    >
      {pending && <DisplayContentPendingBadge label={pendingLabel} />}
    </SimpleTemplatePreview>
  );
};
