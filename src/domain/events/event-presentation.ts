import { lookup } from '../lookup';
import type { EventPriority, EventResource } from './event-resource';

export interface EventPriorityPresentation {
  labelKey: string;
  tone: EventPriority;
  iconName: 'warning' | 'warning-triangle' | 'info-f';
}

const PRIORITIES: Readonly<Record<EventPriority, EventPriorityPresentation>> = {
  critical: { labelKey: 'event.priority.critical', tone: 'critical', iconName: 'warning' },
  alarm: { labelKey: 'event.priority.alarm', tone: 'alarm', iconName: 'warning-triangle' },
  notice: { labelKey: 'event.priority.notice', tone: 'notice', iconName: 'info-f' },
};

export function getEventPriorityPresentation(priority: unknown): EventPriorityPresentation | undefined {
  return lookup(PRIORITIES, priority);
}

export function getEventAffectedObjectPresentationType(
  event: Pick<EventResource, 'device_type' | 'event_category'>,
): 'device' | 'gateway' | undefined {
  return [event.device_type, event.event_category].find((kind) => kind === 'device' || kind === 'gateway');
}

export function isEventAutomaticallyRecovered(event: Pick<EventResource, 'checked_type'>): boolean {
  return event.checked_type === 'system';
}
