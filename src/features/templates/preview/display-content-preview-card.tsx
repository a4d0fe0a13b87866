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
  // Empty, too, while the picture at hand is still the one that was on its way.
  const updatedAtText = pending ? '' : steady.updatedAtText;
  return (
    <SimpleTemplatePreview
      {...preview}
      {...steady}
      transitionDuration={0}
      cardClassName="my-0"
      updatedAtText={updatedAtText}
    >
      {updatedAtText === '' && <DisplayContentPendingBadge label={pendingLabel} />}
    </SimpleTemplatePreview>
  );
};
