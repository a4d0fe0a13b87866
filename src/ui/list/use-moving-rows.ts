import { useEffect, useRef, useState } from 'react';
import { LinearTransition } from 'react-native-reanimated';

const MOTION_MS = 150;
const motion = LinearTransition.duration(MOTION_MS);

/** Whether `rows` are those of `before` with nothing but more of them at the end, as another page brings. */
const continues = <Row>(before: readonly Row[], rows: readonly Row[], getRowId: (row: Row) => string) =>
  before === rows ||
  (before.length <= rows.length &&
    before.every((row, index) => getRowId(row) === getRowId(rows[index] as Row)));

/**
 * What an animated list draws so that rows glide to their places when others come, go or move.
 *
 * A row that may glide is measured whenever the list is drawn anew, which takes longer than all the rest of a
 * scroll. So rows may only around such a change: it is drawn one turn later, when they are ready for it.
 */
export function useMovingRows<Row>(rows: readonly Row[], getRowId: (row: Row) => string) {
  const drawn = useRef(rows);
  const [moving, setMoving] = useState<readonly Row[]>();
  const isChange = !continues(drawn.current, rows, getRowId);

  useEffect(() => {
    drawn.current = rows;
    if (isChange) setMoving(rows);
  }, [isChange, rows]);

  useEffect(() => {
    if (!moving) return;
    const timer = setTimeout(() => setMoving(undefined), 2 * MOTION_MS);
    return () => clearTimeout(timer);
  }, [moving]);

  return {
    data: isChange ? drawn.current : rows,
    itemLayoutAnimation: isChange || moving ? motion : undefined,
  };
}
