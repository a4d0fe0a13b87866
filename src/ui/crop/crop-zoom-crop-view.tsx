import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import type { CropRect } from '@/core/files/crop-rect';
import type { Size } from '@/core/helpers/fit-into';
import { Box } from '../kit/box';
import { CropStage } from './crop-stage';

export interface CropViewHandle {
  /** What the frame shows, in the picture's pixels. Throws while there is nothing to see. */
  crop: () => { crop: CropRect };
}

export interface CropZoomCropViewProps {
  ref?: Ref<CropViewHandle>;
  image: Size & { uri: string };
  /** Of the frame, width by height: it is as large as there is room. */
  ratio?: number;
  /** Of the frame, in screen points. Without this and a ratio the user pulls the frame to any shape. */
  fixedCropSize?: Size;
  /** How far the picture can be zoomed into. */
  maxScale?: number;
  isRound?: boolean;
}

/** A picture to be moved and zoomed by the fingers under a frame that shows what will be left of it. */
export function CropZoomCropView({ ref, ...props }: CropZoomCropViewProps) {
  const [container, setContainer] = useState<Size>();
  const stage = useRef<CropViewHandle>(null);
  useImperativeHandle(ref, () => ({
    crop: () => {
      if (!stage.current) throw new Error('The zoom view is not available');
      return stage.current.crop();
    },
  }));
  return (
    <Box
      testID="crop-view"
      className="flex-1 overflow-hidden"
      onLayout={({ nativeEvent: { layout } }) => {
        const { width, height } = layout;
        if (width !== container?.width || height !== container.height) setContainer({ width, height });
      }}
    >
      {container && container.width > 0 && container.height > 0 && (
        <CropStage key={props.image.uri} ref={stage} {...props} container={container} />
      )}
    </Box>
  );
}
