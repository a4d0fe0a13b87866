import {
  type BatchDeleteTemplatesReply,
  normalizeBatchDeleteTemplatesResponse,
} from './batch-delete-response';

const counts = (total: number, failed: number) => ({ total, success: total - failed, failed });

test.each<[string, BatchDeleteTemplatesReply | null, string[], number]>([
  ['nothing', null, ['A', 'B', 'C'], 0],
  ['only a word', { message: 'done' }, ['A', 'B', 'C'], 0],
  ['no errors', { errors: [] }, ['A', 'B', 'C'], 0],
  ['an error for B', { errors: [{ value: 'B' }] }, ['A', 'C'], 1],
  ['more failures than errors', { errors: [{ value: 'B' }], results: counts(3, 2) }, [], 2],
  ['an error for nobody asked about', { errors: [{ value: 'Z' }] }, [], 3],
  ['that none failed', { results: counts(3, 0) }, ['A', 'B', 'C'], 0],
  ['that some failed', { results: counts(3, 1) }, [], 1],
  ['the deleted ones', { success: ['A'] }, ['A'], 2],
])('a server that answers %s', (_, reply, deletedIds, failed) => {
  const result = normalizeBatchDeleteTemplatesResponse(['A', 'B', 'C'], reply);
  expect([result.success, result.results.failed]).toEqual([deletedIds, failed]);
});
