import { resolveCanClose, resolveDragToClose, resolveMotionPreset, shouldDismissModal } from './modal-rules';

test.each([
  ['auto', 'bottom', 'sheet'],
  ['auto', 'top', 'fade'],
  ['auto', 'center', 'scale'],
  ['none', 'bottom', 'none'],
] as const)('the preset %s moves a modal at the %s as %s', (preset, placement, motion) => {
  expect(resolveMotionPreset(preset, placement)).toBe(motion);
});

test('only a bottom sheet on a phone can be dragged, and only when asked for', () => {
  expect(resolveDragToClose('bottom', true, 'android')).toBe(true);
  expect(resolveDragToClose('bottom', true, 'web')).toBe(false);
  expect(resolveDragToClose('center', true, 'android')).toBe(false);
  expect(resolveDragToClose('bottom', undefined, 'android')).toBe(false);
});

test('a guard may be a flag, a question or absent', () => {
  expect(resolveCanClose(undefined, 'back')).toBe(true);
  expect(resolveCanClose(false, 'back')).toBe(false);
  expect(resolveCanClose((reason) => reason === 'gesture', 'gesture')).toBe(true);
});

test.each([
  ['just under a quarter of the height, slowly', 99, 0, 400, false],
  ['a quarter of the height', 100, 0, 400, true],
  ['a flick after a short way', 1, 800, 400, true],
  ['far down, but let go upwards', 300, -1, 400, false],
  ['a flick at the resting place', 0, 2000, 400, false],
  ['a panel not yet measured', 50, 900, 0, false],
])('a drag released: %s', (_, translationY, velocityY, height, dismisses) => {
  expect(shouldDismissModal(translationY, velocityY, height)).toBe(dismisses);
});
