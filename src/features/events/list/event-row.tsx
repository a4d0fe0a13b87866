import { memo } from 'react';
import type { EventResource } from '@/domain/events/event-resource';
import { formatEventDateGroupLabel } from '@/domain/events/event-times';
import { useTranslation } from '@/i18n/use-translation';
import { CardRow, type CardRowPosition } from '@/ui/list/card-row';
import { EventListItem } from './event-list-item';

interface EventRowProps extends CardRowPosition {
  event: EventResource;
  now: number;
  onPress: (event: EventResource) => void;
}

/** Renders an event as a part of the card of its day. */
export const EventRow = memo(function EventRow({ event, now, onPress, ...position }: EventRowProps) {
  const { t } = useTranslation();
  const label = formatEventDateGroupLabel(event.created_at, now);
  return (
    <CardRow {...position} title={'text' in label ? label.text : t(label.labelKey)}>
      <EventListItem event={event} now={now} onPress={onPress} />
    </CardRow>
  );
});
