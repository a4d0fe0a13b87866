import { CropZoomCropView, type CropZoomCropViewProps } from '../crop/crop-zoom-crop-view';

type FreeformCropViewProps = Pick<CropZoomCropViewProps, 'ref' | 'image'>;

/** Cuts out any shape that the user pulls the frame to. */
export const FreeformCropView = (props: FreeformCropViewProps) => <CropZoomCropView {...props} />;
