import { parseRouteTask } from './parse-route-task';
import { resolveAcceptedRetryDeviceIds } from './resolve-accepted-retry-device-ids';

test.each([
  ['{"task_id":42,"status":"finished"}', '42', { task_id: 42, status: 'finished' }],
  [['{"task_id":"42"}', 'x'], '42', { task_id: '42' }],
  ['{"task_id":41}', '42', undefined],
  ['null', '42', undefined],
  ['[42]', '42', undefined],
  ['{', '42', undefined],
  [undefined, '42', undefined],
  ['{"task_id":""}', '', undefined],
])('parses the route parameter %j for the task id %j', (param, taskId, task) => {
  expect(parseRouteTask(param, taskId)).toEqual(task);
});

test('all devices without an error are accepted when the server counts more than it lists', () => {
  const submitted = ['a', 'b', 'c'].map((device_id) => ({ device_id }));
  const errors = [{ field_path: 'devices[0]' }, { field_path: 'elsewhere' }];
  const results = { accepted: 2, rejected: 1, total: 3 };
  expect(resolveAcceptedRetryDeviceIds({ accepted: [], errors, results }, submitted)).toEqual(['b', 'c']);
  const named = { accepted: ['c', 'a', 'c'], errors: [], results };
  expect(resolveAcceptedRetryDeviceIds(named, submitted)).toEqual(['c', 'a']);
});
