import { FileService } from '@/core/files/file-service';
import { flushLogFile } from '@/core/log/file-transport';
import { sanitizeLogContent } from '@/core/redaction/sanitize-log-content';
import { formatLocalDate } from '@/domain/format/local-date';
import type { CrashEventCandidate } from './crash-event-candidates';

function describeCandidate(candidate: CrashEventCandidate, index: number): string {
  const { timestamp, eventId, level, route, gitCommit } = candidate;
  const time = formatLocalDate(new Date(timestamp), 'YYYY-MM-DD HH:mm:ss');
  return `${index + 1}. time=${time} eventId=${eventId} level=${level} route=${route || '-'} gitCommit=${gitCommit || '-'}`;
}

function buildCrashContextSection(candidates: CrashEventCandidate[]): string {
  return [
    '',
    '===== Crash Events (Recent 3) =====',
    `generatedAt=${new Date().toISOString()}`,
    ...(candidates.length ? candidates.map(describeCandidate) : ['No crash events captured.']),
    '===== End Crash Events =====',
    '',
  ].join('\n');
}

const buildCrashContextLogPath = (logPath: string): string =>
  `${logPath.replace(/\.[^./]*$/, '')}-crash-context.log`;

/** Resolves with the path of a redacted copy of the log, followed by the recent crash events. */
export async function writeCrashContextLog(
  logPath: string,
  candidates: CrashEventCandidate[],
): Promise<string> {
  await flushLogFile();
  const log = await FileService.readFileAsUtf8(logPath);
  const companionPath = buildCrashContextLogPath(logPath);
  const content = `${log.trimEnd()}\n${buildCrashContextSection(candidates)}`;
  await FileService.writeFileAsUtf8(companionPath, sanitizeLogContent(content));
  return companionPath;
}
