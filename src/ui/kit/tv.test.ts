import { cn } from './tv';

test.each([
  ['text-h3 text-gray-500', 'text-sm', 'text-gray-500 text-sm'],
  ['text-gray-500', 'text-h3 text-error-500', 'text-h3 text-error-500'],
  ['px-2 gap-l', 'px-xl gap-1', 'px-xl gap-1'],
  ['p-m shadow-toast', 'px-4 shadow-none', 'p-m px-4 shadow-none'],
  ['shadow-hard-5', 'hover:shadow-hard-2', 'shadow-hard-5 hover:shadow-hard-2'],
])("merges %j and %j so that later classes win, including the theme's own ones", (first, second, merged) => {
  expect(cn(first, second)).toBe(merged);
});
