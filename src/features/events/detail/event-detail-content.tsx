import {
  buildEventDetailTemplateParams,
  type EventDetailTemplate,
  getEventDetailSummarySource,
  hasValidEventTaskId,
  selectEventDetailTemplate,
} from '@/domain/events/event-detail';
import {
  getEventPriorityPresentation,
  isEventAutomaticallyRecovered,
} from '@/domain/events/event-presentation';
import type { EventResource } from '@/domain/events/event-resource';
import { getRelativeTime } from '@/domain/format/relative-time';
import { formatUnixSeconds } from '@/domain/format/unix-seconds';
import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { List } from '@/ui/list/list';
import { PageScrollView } from '@/ui/widgets/page-scroll-view';
import { formatEventTitle } from '../format-event-title';
import { getMobileEventPriorityIcon } from '../get-mobile-event-priority-icon';
import { EventAffectedObject } from './event-affected-object';
import { EventNotes } from './event-notes';

export function EventDetailContent({ event }: { event: EventResource }) {
  const template = selectEventDetailTemplate(event);
  const taskId =
    template.action === 'viewOta' && hasValidEventTaskId(event.task_id) ? String(event.task_id) : undefined;
  return (
    <PageScrollView>
      <Summary event={event} template={template} />
      <TriggerTime event={event} />
      {taskId === undefined && <EventAffectedObject event={event} action={template.action} />}
      <EventNotes event={event} template={template} taskId={taskId} />
    </PageScrollView>
  );
}

function Summary({ event, template }: { event: EventResource; template: EventDetailTemplate }) {
  const { t } = useTranslation();
  const { summaryKey } = getEventDetailSummarySource(event, template);
  const priority = getEventPriorityPresentation(event.priority);
  return (
    <Box className="items-center gap-3 rounded-2xl border border-outline-100 bg-background-500 px-[15px] py-6">
      <MyIcon
        {...getMobileEventPriorityIcon(event.priority)}
        size={40}
        accessibilityLabel={priority && t(priority.labelKey)}
      />
      <Text className="text-center text-h4">{formatEventTitle(event, t, template)}</Text>
      {isEventAutomaticallyRecovered(event) && (
        <Box className="rounded-full bg-success-100 px-2.5 py-1">
          <Text className="text-xs font-medium text-success-700">{t('event.status.automaticRecovery')}</Text>
        </Box>
      )}
      <Text className="max-w-full text-center text-md text-typography-secondary">
        {t(summaryKey, buildEventDetailTemplateParams(event))}
      </Text>
    </Box>
  );
}

function TriggerTime({ event }: { event: EventResource }) {
  const { t } = useTranslation();
  return (
    <List className="min-h-14 flex-row items-center justify-between gap-3 py-3 pr-[15px]">
      <Text>{t('event.fields.triggerTime')}</Text>
      <Box className="shrink items-end">
        <Text className="text-right text-md text-typography-secondary tabular-nums">
          {formatUnixSeconds(event.created_at, 'YYYY-MM-DD HH:mm:ss', '-')}
        </Text>
        {!isEventAutomaticallyRecovered(event) && (
          <Text className="text-sm text-typography-auxiliary tabular-nums">
            {getRelativeTime(event.created_at, t)}
          </Text>
        )}
      </Box>
    </List>
  );
}
