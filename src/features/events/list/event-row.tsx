import { memo } from 'react';
import type { EventResource } from '@/domain/events/event-resource';
import { formatEventDateGroupLabel } from '@/domain/events/event-times';
import { useTranslation } from '@/i18n/use-translation';
import { CardSlice, type SlicePlace } from '@/ui/list/card-slice';
import { EventListItem } from './event-list-item';

interface EventRowProps extends SlicePlace {
  event: EventResource;
  now: number;
  onPress: (event: EventResource) => void;
}

/** Renders an event as a part of the card of its day. */
export const EventRow = memo(function EventRow({ event, now, onPress, ...place }: EventRowProps) {
  const { t } = useTranslation();
  const label = formatEventDateGroupLabel(event.created_at, now);
  return (
    <CardSlice {...place} title={'text' in label ? label.text : t(label.labelKey)}>
      <EventListItem event={event} now={now} onPress={onPress} />
    </CardSlice>
  );
});
