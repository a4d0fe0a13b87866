import { formatLocalDate } from '../format/local-date';
import { getNowSeconds } from '../format/unix-seconds';
import type { EventResource } from './event-resource';

export type EventListTimePresentation =
  { kind: 'relative'; labelKey: string; count?: number } | { kind: 'absolute'; text: string };

export type EventDateGroupLabel = { labelKey: 'event.date.today' } | { text: string };

export interface EventDateGroup {
  /** The local date, as "YYYY-MM-DD". */
  dateKey: string;
  events: EventResource[];
}

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
const WEEK = 7 * DAY;

const RELATIVE_TIMES = [
  { below: HOUR, unit: MINUTE, labelKey: 'event.time.minutesAgo' },
  { below: DAY, unit: HOUR, labelKey: 'event.time.hoursAgo' },
  { below: WEEK, unit: DAY, labelKey: 'event.time.daysAgo' },
];

const toDate = (seconds: number) => new Date(seconds * 1000);

function isYearApart(earlier: Date, later: Date): boolean {
  const anniversary = new Date(earlier);
  anniversary.setFullYear(earlier.getFullYear() + 1);
  return anniversary <= later;
}

/** Returns a relative time for a week, then the date. Both parameters are Unix seconds. */
export function getEventListTimePresentation(
  createdAt: number,
  now: number = getNowSeconds(),
): EventListTimePresentation {
  const age = now - createdAt;
  if (age < MINUTE) return { kind: 'relative', labelKey: 'event.time.justNow' };
  const relative = RELATIVE_TIMES.find(({ below }) => age < below);
  if (relative) {
    return { kind: 'relative', labelKey: relative.labelKey, count: Math.floor(age / relative.unit) };
  }
  const date = toDate(createdAt);
  return {
    kind: 'absolute',
    text: formatLocalDate(date, isYearApart(date, toDate(now)) ? 'YYYY/MM/DD' : 'MM/DD'),
  };
}

/** Both parameters are Unix seconds. */
export function formatEventDateGroupLabel(
  createdAt: number,
  now: number = getNowSeconds(),
): EventDateGroupLabel {
  const date = toDate(createdAt);
  const today = toDate(now);
  if (date.toDateString() === today.toDateString()) return { labelKey: 'event.date.today' };
  const sameYear = date.getFullYear() === today.getFullYear();
  return { text: formatLocalDate(date, sameYear ? 'MM/DD' : 'YYYY/MM/DD') };
}

/** Groups and their events keep the order of `events`. */
export function groupEventsByLocalDate(events: readonly EventResource[]): EventDateGroup[] {
  const groups = new Map<string, EventDateGroup>();
  for (const event of events) {
    const dateKey = formatLocalDate(toDate(event.created_at), 'YYYY-MM-DD');
    const group = groups.get(dateKey);
    if (group) group.events.push(event);
    else groups.set(dateKey, { dateKey, events: [event] });
  }
  return [...groups.values()];
}
