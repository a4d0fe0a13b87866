import { resolveCanClose, resolveDragToClose, resolveMotionPreset, shouldDismissModal } from './modal-rules';

test.each([
  ['auto', 'bottom', 'sheet'],
  ['auto', 'top', 'fade'],
  ['auto', 'center', 'scale'],
  ['none', 'bottom', 'none'],
] as const)('the preset "%s" with the placement "%s" resolves to "%s"', (preset, placement, motion) => {
  expect(resolveMotionPreset(preset, placement)).toBe(motion);
});

test('only a bottom sheet with `dragToClose` can be dragged, and only on a phone', () => {
  expect(resolveDragToClose('bottom', true, 'android')).toBe(true);
  expect(resolveDragToClose('bottom', true, 'web')).toBe(false);
  expect(resolveDragToClose('center', true, 'android')).toBe(false);
  expect(resolveDragToClose('bottom', undefined, 'android')).toBe(false);
});

test('`canClose` can be undefined, a boolean or a function', () => {
  expect(resolveCanClose(undefined, 'back')).toBe(true);
  expect(resolveCanClose(false, 'back')).toBe(false);
  expect(resolveCanClose((reason) => reason === 'gesture', 'gesture')).toBe(true);
});

test.each([
  ['slow release just below a quarter of the height', 99, 0, 400, false],
  ['slow release at a quarter of the height', 100, 0, 400, true],
  ['fast release after a short distance', 1, 800, 400, true],
  ['release far down, but while moving up', 300, -1, 400, false],
  ['fast release without any distance', 0, 2000, 400, false],
  ['release before the panel was measured', 50, 900, 0, false],
])(
  '%s (distance %i, speed %i, height %i) closes the panel: %s',
  (_, translationY, velocityY, height, dismisses) => {
    expect(shouldDismissModal(translationY, velocityY, height)).toBe(dismisses);
  },
);
