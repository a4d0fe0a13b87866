import { act, renderHook } from '@testing-library/react-native';
import { useAnimatedRows } from './use-animated-rows';

const getRowId = (row: string) => row;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('animates rows only around a change, and not when further rows are appended', async () => {
  const drawings: [rows: string, mayGlide: boolean][] = [];
  const { rerender } = await renderHook(
    (rows: string) => {
      const { data, itemLayoutAnimation } = useAnimatedRows([...rows], getRowId);
      drawings.push([data.join(''), itemLayoutAnimation !== undefined]);
    },
    { initialProps: '' },
  );
  const draw = async (rows: string) => {
    drawings.length = 0;
    await rerender(rows);
    return [...drawings];
  };
  expect((await draw('ab')).at(-1)).toEqual(['ab', false]);
  expect((await draw('abcd')).every(([, mayGlide]) => !mayGlide)).toBe(true);

  const [first, ...others] = await draw('acd');
  expect(first).toEqual(['abcd', true]);
  expect(others.at(-1)).toEqual(['acd', true]);

  drawings.length = 0;
  await act(async () => jest.advanceTimersByTime(1000));
  expect(drawings.at(-1)).toEqual(['acd', false]);
});
