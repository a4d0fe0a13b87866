import type { Ref } from 'react';
import { type CropViewHandle, CropZoomCropView, type CropZoomCropViewProps } from './crop-zoom-crop-view';

interface FreeformCropViewProps extends Pick<CropZoomCropViewProps, 'image'> {
  ref?: Ref<CropViewHandle>;
}

/** Cuts out a part of any shape. */
export const FreeformCropView = (props: FreeformCropViewProps) => <CropZoomCropView {...props} resizable />;
