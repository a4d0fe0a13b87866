import {
  type BatchDeleteTemplatesReply,
  normalizeBatchDeleteTemplatesResponse,
} from './batch-delete-response';

const counts = (total: number, failed: number) => ({ total, success: total - failed, failed });

test.each<[string, BatchDeleteTemplatesReply | null, string[], number | undefined]>([
  ['nothing', null, ['A', 'B', 'C'], 0],
  ['only a message', { message: 'done' }, ['A', 'B', 'C'], 0],
  ['an empty list of errors', { errors: [] }, ['A', 'B', 'C'], 0],
  ['an error for B', { errors: [{ value: 'B' }] }, ['A', 'C'], 1],
  ['more failures than errors', { errors: [{ value: 'B' }], results: counts(3, 2) }, [], 2],
  ['an error for an unknown template', { errors: [{ value: 'Z' }] }, [], 3],
  ['a failure count of 0', { results: counts(3, 0) }, ['A', 'B', 'C'], 0],
  ['a failure count of 1, but no errors', { results: counts(3, 1) }, [], 1],
  ['counts, but none of failures', { results: { total: 3 } as never }, [], undefined],
  ['the deleted templates', { success: ['A'] }, ['A'], 2],
])('reads the outcome of a deletion from a response with %s', (_, reply, deletedIds, failed) => {
  const result = normalizeBatchDeleteTemplatesResponse(['A', 'B', 'C'], reply);
  expect([result.success, result.results.failed]).toEqual([deletedIds, failed]);
});
