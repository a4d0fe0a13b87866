import type { StyleProp, TextStyle } from 'react-native';

export interface HighlightSpec {
  keywords: readonly string[];
  style: StyleProp<TextStyle>;
  /** Called with the highlighted text when it is pressed. */
  onPress?: (piece: string) => void;
}

interface TextPiece {
  text: string;
  highlight?: HighlightSpec;
}

const normalize = (keyword: string) => keyword.replaceAll('"', '').trim().toLowerCase();

/** Splits `text` into highlighted and other pieces. Of two highlights with the same keyword, the last one applies. */
export function splitAtKeywords(text: string, highlights: readonly HighlightSpec[]): TextPiece[] {
  const byKeyword = new Map<string, HighlightSpec>();
  for (const highlight of highlights) {
    for (const keyword of highlight.keywords.map(normalize)) if (keyword) byKeyword.set(keyword, highlight);
  }
  if (byKeyword.size === 0) return [{ text }];

  const literal = [...byKeyword.keys()].map((keyword) => keyword.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  return text
    .split(new RegExp(`(${literal.join('|')})`, 'giu'))
    .filter((piece) => piece !== '')
    .map((piece) => ({ text: piece, highlight: byKeyword.get(piece.toLowerCase()) }));
}
