import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { buildEventDetailTemplateParams, type EventDetailTemplate } from '@/domain/events/event-detail';
import { OTA_AGGREGATE_RETRY_ILLUSTRATE_KEYS } from '@/domain/events/event-detail-templates';
import type { EventResource } from '@/domain/events/event-resource';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { List } from '@/ui/list/list';

interface EventNotesProps {
  event: EventResource;
  template: EventDetailTemplate;
  /** Id of the failed upgrade task. */
  taskId?: string;
}

/** Explains an event and what the user can do about it. */
export function EventNotes({ event, template, taskId }: EventNotesProps) {
  const { t } = useTranslation();
  if (template.illustrateKeys.length === 0) return null;
  const params = buildEventDetailTemplateParams(event);
  return (
    <List title={t('event.detail.illustrate')} className="gap-3 px-[15px] py-4">
      {taskId === undefined ? (
        template.illustrateKeys.map((key) => <Note key={key}>{t(key, params)}</Note>)
      ) : (
        <TaskNote taskId={taskId} />
      )}
    </List>
  );
}

const Note = ({ children }: { children: ReactNode }) => (
  <Box className="flex-row gap-2">
    <Text className="text-md text-typography-auxiliary">•</Text>
    <Text className="shrink text-md text-typography-secondary">{children}</Text>
  </Box>
);

function TaskNote({ taskId }: { taskId: string }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { prefix, link, suffix } = OTA_AGGREGATE_RETRY_ILLUSTRATE_KEYS;
  return (
    <HapticPressable
      // The whole note is the link, because a few words in the middle of a sentence are hard to press.
      accessibilityRole="link"
      hitSlop={12}
      className="active:opacity-70"
      onPress={() => router.navigate({ pathname: '/ota/tasks/[taskId]', params: { taskId } })}
    >
      <Note>
        {t(prefix)}
        <Text className="text-md font-medium text-primary-600">{t(link)}</Text>
        {t(suffix)}
      </Note>
    </HapticPressable>
  );
}
