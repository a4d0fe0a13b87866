import { CropZoomCropView, type CropZoomCropViewProps } from '../crop/crop-zoom-crop-view';

type FreeformCropViewProps = Pick<CropZoomCropViewProps, 'ref' | 'image'>;

/** Crops with a frame that the user can resize freely. */
export const FreeformCropView = (props: FreeformCropViewProps) => <CropZoomCropView {...props} />;
