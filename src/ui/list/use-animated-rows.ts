import { useEffect, useRef, useState } from 'react';
import { LinearTransition } from 'react-native-reanimated';

const MOTION_MS = 150;
const motion = LinearTransition.duration(MOTION_MS);

/** Returns whether `rows` starts with the rows of `before`. */
const isContinuation = <Row>(before: readonly Row[], rows: readonly Row[], getRowId: (row: Row) => string) =>
  before === rows ||
  (before.length <= rows.length &&
    before.every((row, index) => getRowId(row) === getRowId(rows[index] as Row)));

/**
 * Returns list props that animate rows to their new positions when other rows are inserted, removed or moved.
 *
 * An animated row is measured whenever the list renders, which takes longer than everything else during a scroll. So
 * the animation is only enabled around a change: the new rows are rendered one render later, when it is active.
 */
export function useAnimatedRows<Row>(rows: readonly Row[], getRowId: (row: Row) => string) {
  const drawn = useRef(rows);
  const [moving, setMoving] = useState<readonly Row[]>();
  const isChange = !isContinuation(drawn.current, rows, getRowId);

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
