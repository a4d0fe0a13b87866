import { getEventPriorityPresentation } from '@/domain/events/event-presentation';
import type { EventPriority } from '@/domain/events/event-resource';
import type { IconAction } from '@/ui/icons/create-vector-icon';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';

interface EventPriorityIcon {
  name: MyIconName;
  action: IconAction;
}

const ACTIONS: Readonly<Record<EventPriority, IconAction>> = {
  critical: 'error',
  alarm: 'warning',
  notice: 'info',
};

/** Returns a neutral icon for an unknown priority. */
export function getMobileEventPriorityIcon(priority: unknown): EventPriorityIcon {
  const presentation = getEventPriorityPresentation(priority);
  if (!presentation) return { name: 'info-f', action: 'auxiliary' };
  return { name: presentation.iconName, action: ACTIONS[presentation.tone] };
}
