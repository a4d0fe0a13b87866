import { Path, Svg, type SvgProps } from 'react-native-svg';
import { useThemeColors } from '../kit/theme';

const ring =
  'M17 1H27A10 10 0 0 1 37 11V18A10 10 0 0 1 27 28H17A10 10 0 0 1 7 18V11A10 10 0 0 1 17 1ZM17 6A5 5 0 0 0 12 11V18A5 5 0 0 0 17 23H27A5 5 0 0 0 32 18V11A5 5 0 0 0 27 6Z';
const letters =
  'M62.7 20.5V18A10.3 10.3 0 1 0 59.55 25.41L56.08 21.81A5.3 5.3 0 0 1 47.73 20.5ZM47.73 15.5A5.3 5.3 0 0 1 57.07 15.5ZM67.5 1H72.5V28H67.5Z';
const tail = 'M27.77 17.23L38.27 27.73L34.73 31.27L24.23 20.77Z';

export default function SvgComponent(props: SvgProps) {
  const { typography, primary } = useThemeColors();
  return (
    <Svg
      width={82}
      height={32}
      viewBox="0 0 82 32"
      fill="none"
      role="img"
      accessibilityLabel="Qel"
      {...props}
    >
      <Path fill={typography.primary} fillRule="evenodd" d={ring} />
      <Path fill={typography.primary} fillRule="evenodd" d={letters} />
      <Path fill={primary.normal} d={tail} />
    </Svg>
  );
}
