import { findHeadlineStep, type ProgressStepStatus } from './progress-step';

const headline = (...statuses: ProgressStepStatus[]) =>
  findHeadlineStep(statuses.map((status, index) => ({ key: String(index), title: '', status })))?.key;

test('the headline is the first step that is running or has failed, otherwise the first step', () => {
  expect(headline('completed', 'loading', 'pending')).toBe('1');
  expect(headline('completed', 'loading', 'error')).toBe('1');
  expect(headline('error', 'loading')).toBe('0');
  expect(headline('completed', 'completed')).toBe('0');
  expect(headline('pending', 'pending')).toBe('0');
  expect(headline()).toBeUndefined();
});
