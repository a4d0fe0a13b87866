import { act, renderHook } from '@testing-library/react-native';
import { useBatchSelection } from './use-batch-selection';

interface Row {
  id: number;
}

const makeRows = (...ids: number[]): Row[] => ids.map((id) => ({ id }));

async function renderSelection(items: Row[]) {
  let renders = 0;
  const hook = await renderHook(
    (rows: Row[]) => {
      renders += 1;
      return useBatchSelection(rows, { itemKey: ({ id }) => id });
    },
    { initialProps: items },
  );
  return { ...hook, countRenders: () => renders };
}

test('selects rows, selects and deselects all, and ends the selection', async () => {
  const rows = makeRows(1, 2, 3, 4, 5);
  const { result } = await renderSelection(rows);

  await act(() => rows.slice(0, 3).forEach((row) => void result.current.toggleItem(row)));
  expect(result.current).toMatchObject({
    selectionMode: true,
    selectedCount: 3,
    partiallyItemsSelected: true,
  });

  await act(() => result.current.selectItem(rows[0] as Row));
  expect(result.current.selectedCount).toBe(3);

  await act(() => result.current.toggleAllItems());
  expect(result.current.allItemsSelected).toBe(true);
  await act(() => result.current.toggleAllItems());
  expect(result.current).toMatchObject({ selectionMode: true, noneItemsSelected: true });

  await act(() => result.current.exitSelection());
  expect(result.current.selectionMode).toBe(false);
});

test('sets and removes selected keys, ignoring unknown and repeated ones', async () => {
  const { result } = await renderSelection(makeRows(1, 2, 3));
  await act(() => result.current.setSelectedKeys([3, 1, 3, 9]));
  expect(result.current.selectedKeys).toEqual([3, 1]);
  await act(() => result.current.removeSelectedKeys([3]));
  expect(result.current.selectedKeys).toEqual([1]);
});

test('removes rows from the selection that the list no longer has, with stable functions', async () => {
  const { result, rerender, countRenders } = await renderSelection(makeRows(1, 2, 3));
  const operations = [result.current.toggleItem, result.current.toggleAllItems, result.current.exitSelection];
  await act(() => result.current.toggleAllItems());

  const fresh = makeRows(1, 2, 3);
  await rerender(fresh);
  expect(result.current.selectedKeys).toEqual([1, 2, 3]);
  expect(result.current.selectedItems[0]).toBe(fresh[0]);

  const before = countRenders();
  await rerender([...fresh]);
  expect(countRenders()).toBe(before + 1);

  await rerender(makeRows(2, 8));
  expect(result.current).toMatchObject({
    selectedKeys: [2],
    partiallyItemsSelected: true,
    selectionMode: true,
  });
  expect([result.current.toggleItem, result.current.toggleAllItems, result.current.exitSelection]).toEqual(
    operations,
  );
});
