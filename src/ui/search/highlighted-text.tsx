import { type ComponentProps, memo, type ReactNode, useMemo } from 'react';
import { Text as NativeText } from 'react-native';
import { Text } from '../kit/text';
import { type HighlightSpec, splitAtKeywords } from './text-highlight';

interface HighlightedTextProps extends ComponentProps<typeof Text> {
  keywords?: readonly HighlightSpec[];
}

const noHighlights: readonly HighlightSpec[] = [];

export const HighlightedText = memo(function HighlightedText({
  keywords = noHighlights,
  children,
  ...props
}: HighlightedTextProps) {
  const text = joinTexts(children);
  const pieces = useMemo(() => splitAtKeywords(text, keywords), [text, keywords]);
  let offset = 0;
  return (
    <Text {...props}>
      {pieces.map(({ text: piece, highlight }) => {
        const key = offset;
        offset += piece.length;
        if (!highlight) return piece;
        const { style, onPress } = highlight;
        return (
          <NativeText
            key={key}
            className="text-constant-normal"
            style={style}
            onPress={onPress && (() => onPress(piece))}
          >
            {piece}
          </NativeText>
        );
      })}
    </Text>
  );
});

const joinTexts = (children: ReactNode): string =>
  [children]
    .flat(Number.POSITIVE_INFINITY)
    .filter((child) => typeof child === 'string' || typeof child === 'number')
    .join('');
