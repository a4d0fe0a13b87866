import { formatLocalDate } from '@/domain/format/local-date';
import type { Translate } from '@/i18n/translation';
import type { LoopResult } from './loop-result';

/** Without the byte order mark, spreadsheet apps don't read the file as UTF-8. */
const BYTE_ORDER_MARK = '\uFEFF';

const quote = (cell: string | number) => `"${String(cell).replaceAll('"', '""')}"`;

export function buildResultsCsv(t: Translate, results: readonly LoopResult[]): string {
  const header = [
    t('common.fields.index'),
    t('common.fields.time'),
    t('common.fields.status'),
    t('app.bleTest.durationMs'),
    `${t('app.bleTest.rssi')}(dBm)`,
    t('device.detail.signalStrength'),
    t('app.bleTest.sentBytes'),
    t('app.bleTest.receivedBytes'),
    t('common.fields.errorMessage'),
  ];
  const rows = results.map((result, index) => [
    index + 1,
    formatLocalDate(new Date(result.timestamp), 'YYYY-MM-DD HH:mm:ss.SSS'),
    t(result.success ? 'common.status.success' : 'common.status.failed'),
    result.duration,
    result.rssi,
    result.signal,
    result.sentBytes,
    result.receivedBytes,
    result.errorMessage ?? '',
  ]);
  return BYTE_ORDER_MARK + [header, ...rows].map((row) => `${row.map(quote).join(',')}\r\n`).join('');
}
