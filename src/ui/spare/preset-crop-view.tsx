import { CropZoomCropView, type CropZoomCropViewProps } from '../crop/crop-zoom-crop-view';

interface PresetCropViewProps extends Pick<CropZoomCropViewProps, 'ref' | 'image' | 'maxScale'> {
  /** Of the frame, in screen points. It gets smaller where the picture is, but keeps its shape. */
  cropWidth: number;
  cropHeight: number;
}

/**
 * Cuts out a shape that is given. A page on which the shape changes draws a `CropZoomCropView` instead: there the
 * photo needn't be loaded again.
 */
export const PresetCropView = ({ cropWidth, cropHeight, ...props }: PresetCropViewProps) => (
  <CropZoomCropView {...props} fixedCropSize={{ width: cropWidth, height: cropHeight }} />
);
