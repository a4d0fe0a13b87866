import { splitAtKeywords } from './text-highlight';

const mark = (...keywords: string[]) => ({ keywords, style: {} });
const marked = (text: string, ...highlights: ReturnType<typeof mark>[]) =>
  splitAtKeywords(text, highlights)
    .map((piece) => (piece.highlight ? `[${piece.text}]` : piece.text))
    .join('');

test.each([
  ['every occurrence, ignoring case', 'Abc cab', 'ab', '[Ab]c c[ab]'],
  ['a single bracket', 'Room (3)', '(', 'Room [(]3)'],
  ['characters with a meaning in regular expressions', 'a.*b [x]', '.*', 'a[.*]b [x]'],
  ['a keyword without its quotes and outer spaces', 'big red', ' "red" ', 'big [red]'],
  ['nothing for a blank keyword', 'big red', '   ', 'big red'],
])('highlights %s', (_, text, keyword, result) => {
  expect(marked(text, mark(keyword))).toBe(result);
});

test('the last of two highlights with the same keyword applies', () => {
  const first = mark('a');
  const last = mark('A');
  expect(splitAtKeywords('a', [first, last])).toEqual([{ text: 'a', highlight: last }]);
});
