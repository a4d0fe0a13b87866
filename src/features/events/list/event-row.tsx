import { memo } from 'react';
import type { EventResource } from '@/domain/events/event-resource';
import { formatEventDateGroupLabel } from '@/domain/events/event-times';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { EventListItem } from './event-list-item';

interface EventRowProps {
  event: EventResource;
  /** The first and the last event of a day draw the ends of the day's card. */
  isFirst: boolean;
  isLast: boolean;
  now: number;
  onPress: (event: EventResource) => void;
}

/** One event's part of the card that holds those of its day. */
export const EventRow = memo(function EventRow({ event, isFirst, isLast, now, onPress }: EventRowProps) {
  const { t } = useTranslation();
  const label = formatEventDateGroupLabel(event.created_at, now);
  return (
    <>
      {isFirst && (
        <Text className="mb-2 text-sm font-semibold text-typography-secondary tabular-nums">
          {'text' in label ? label.text : t(label.labelKey)}
        </Text>
      )}
      <Box
        className={cn(
          'overflow-hidden border-x border-outline-100 bg-background-500',
          isFirst && 'rounded-t-2xl border-t',
          isLast && 'mb-4 rounded-b-2xl border-b',
        )}
      >
        <EventListItem event={event} now={now} onPress={onPress} />
        {!isLast && <Box className="ml-[15px] h-px bg-border-base" />}
      </Box>
    </>
  );
});
