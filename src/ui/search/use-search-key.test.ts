import { act, renderHook } from '@testing-library/react-native';
import { useSearchKey } from './use-search-key';

const list = [{ name: 'Lobby' }, { name: 42 }, { name: 'Back office' }, { name: null }, { name: true }];

async function search(text: string) {
  const { result } = await renderHook(() => useSearchKey(list, ['name']));
  await act(async () => result.current.setSearchKey(text));
  return result.current;
}

test.each([
  ['lOB', ['Lobby']],
  ['4', [42]],
  [' off', ['Back office']],
  ['tru', []],
])('"%s" finds %p', async (text, names) => {
  const { searchResult, isSearchEmpty, highlightKeywords } = await search(text);
  expect(searchResult.map(({ name }) => name)).toEqual(names);
  expect(isSearchEmpty).toBe(names.length === 0);
  expect(highlightKeywords?.[0]?.keywords).toEqual([text]);
});

test('a blank text neither filters nor highlights', async () => {
  expect(await search('  ')).toMatchObject({
    searchResult: list,
    isSearchEmpty: false,
    highlightKeywords: undefined,
  });
});
