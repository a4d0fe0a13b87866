import { memo } from 'react';
import Svg, { G, Rect } from 'react-native-svg';
import { type ThemeMode, useThemeMode } from '../kit/theme';

const WIDTH = 278;
const HEIGHT = 113;

interface Shades {
  far: string;
  near: string;
  frame: string;
  paper: string;
  line: string;
}

const shades: Record<ThemeMode, Shades> = {
  light: { far: '#E9ECE7', near: '#DDE2DB', frame: '#C9CFC7', paper: '#FFFFFF', line: '#D3D8D1' },
  dark: { far: '#161A17', near: '#1F2521', frame: '#3A423C', paper: '#262C28', line: '#4A534C' },
};

export const DeviceEmptyImage = memo(function DeviceEmptyImage() {
  const { far, near, frame, paper, line } = shades[useThemeMode()];
  return (
    <Svg width={WIDTH} height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
      <G fill={far}>
        <Rect x={4} y={48} width={62} height={42} rx={6} />
        <Rect x={212} y={48} width={62} height={42} rx={6} />
      </G>
      <G fill={near}>
        <Rect x={40} y={30} width={76} height={64} rx={7} />
        <Rect x={162} y={30} width={76} height={64} rx={7} />
      </G>
      <Rect x={80} y={9} width={118} height={95} rx={9} fill={frame} />
      <Rect x={87} y={16} width={104} height={81} rx={4} fill={paper} />
      <Rect x={87} y={16} width={7} height={81} rx={3} fill="#10813E" />
      <G fill={line}>
        <Rect x={106} y={32} width={48} height={8} rx={4} />
        <Rect x={106} y={48} width={30} height={8} rx={4} />
      </G>
    </Svg>
  );
});
