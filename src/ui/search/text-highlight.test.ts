import { cutAtKeywords } from './text-highlight';

const mark = (...keywords: string[]) => ({ keywords, style: {} });
const marked = (text: string, ...highlights: ReturnType<typeof mark>[]) =>
  cutAtKeywords(text, highlights)
    .map((piece) => (piece.highlight ? `[${piece.text}]` : piece.text))
    .join('');

test.each([
  ['ignoring case, at every place', 'Abc cab', 'ab', '[Ab]c c[ab]'],
  ['a lone bracket', 'Room (3)', '(', 'Room [(]3)'],
  ['signs with a meaning in patterns', 'a.*b [x]', '.*', 'a[.*]b [x]'],
  ['without its quotes and outer blanks', 'big red', ' "red" ', 'big [red]'],
  ['blanks only', 'big red', '   ', 'big red'],
])('marks %s', (_, text, keyword, result) => {
  expect(marked(text, mark(keyword))).toBe(result);
});

test('where two highlights name one piece, the last one draws it', () => {
  const first = mark('a');
  const last = mark('A');
  expect(cutAtKeywords('a', [first, last])).toEqual([{ text: 'a', highlight: last }]);
});
