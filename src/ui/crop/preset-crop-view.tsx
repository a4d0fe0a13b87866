import type { Ref } from 'react';
import { type CropViewHandle, CropZoomCropView, type CropZoomCropViewProps } from './crop-zoom-crop-view';

interface PresetCropViewProps extends Pick<CropZoomCropViewProps, 'image' | 'maxScale'> {
  ref?: Ref<CropViewHandle>;
  cropWidth: number;
  cropHeight: number;
}

/** Cuts out a part of a given shape. */
export const PresetCropView = ({ cropWidth, cropHeight, ...props }: PresetCropViewProps) => (
  <CropZoomCropView
    {...props}
    resizable={false}
    fixedCropSize={{ width: cropWidth, height: cropHeight }}
    showLockIcon
  />
);
