import { listItemWidthClasses } from './list-item-widths';

test('limits the width of one side, and only to the supported percentages', () => {
  expect(listItemWidthClasses({ leftMaxWidth: 60 }).right).toContain('max-w-[50%]');
  expect(listItemWidthClasses({ dynamicWidth: 'left' }).left).toContain('max-w-[75%]');
  expect(listItemWidthClasses({ dynamicWidth: 'left', leftMaxWidth: 90 }).left).not.toContain('max-w');
  expect(listItemWidthClasses({ dynamicWidth: 'right', rightMaxWidth: 85 }).right).toContain('max-w-[85%]');
});
