import type { ComponentProps } from 'react';
import Animated from 'react-native-reanimated';
import { Box } from '../kit/box';

export type FrameStyle = ComponentProps<typeof Animated.View>['style'];

interface CropMaskProps {
  frameStyle: FrameStyle;
  isRound: boolean;
}

const Shade = () => <Box className="flex-1 bg-[#000000]/60" />;

/** Dims the area outside the frame. */
export const CropMask = ({ frameStyle, isRound }: CropMaskProps) => (
  <Box pointerEvents="none" className="absolute inset-0">
    <Shade />
    <Box className="flex-row">
      <Shade />
      <Animated.View style={frameStyle} className="overflow-hidden">
        {/* The border is wide enough to dim the corners around the round frame. */}
        {isRound && (
          <Box className="absolute -inset-[200px] rounded-full border-[200px] border-[#000000]/60" />
        )}
      </Animated.View>
      <Shade />
    </Box>
    <Shade />
  </Box>
);
