import { type EventDetailTemplate, selectEventDetailTemplate } from '@/domain/events/event-detail';
import type { EventResource } from '@/domain/events/event-resource';
import type { Translate } from '@/i18n/translation';

export function formatEventTitle(
  event: EventResource,
  t: Translate,
  template: EventDetailTemplate = selectEventDetailTemplate(event),
): string {
  return template.titleText ?? t(template.titleKey);
}
