import { useState } from 'react';
import { FlatList } from 'react-native';
import type { OtaSubtask } from '@/domain/ota/ota-task';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { CountChip, type CountTone } from './count-chip';
import { OtaSubtaskCard } from './ota-subtask-card';
import type { RetrySubtasks, RetryTrigger } from './use-ota-task-retry';

interface OtaSubtaskGroupProps {
  title: string;
  countTone: CountTone;
  subtasks: readonly OtaSubtask[];
  initiallyExpanded: boolean;
  retrying: boolean;
  /** Devices without a retry button, because the server has accepted a retry or may have. */
  excludedRetryDeviceIds: readonly string[];
  /** Devices of the running retry. They keep their buttons until it has finished. */
  pendingRetryDeviceIds: readonly string[];
  retryTrigger?: RetryTrigger | null;
  onRetry: RetrySubtasks;
}

export function OtaSubtaskGroup({
  title,
  countTone,
  subtasks,
  initiallyExpanded,
  retrying,
  excludedRetryDeviceIds,
  pendingRetryDeviceIds,
  retryTrigger,
  onRetry,
}: OtaSubtaskGroupProps) {
  const [isOpen, setIsOpen] = useState(initiallyExpanded);
  const excluded = new Set(excludedRetryDeviceIds);
  for (const id of pendingRetryDeviceIds) excluded.delete(id);
  const submittingId = retryTrigger?.type === 'subtask' ? retryTrigger.subtaskId : undefined;
  return (
    <Box>
      <HapticPressable
        accessibilityRole="button"
        aria-expanded={isOpen}
        className="min-h-12 flex-row items-center gap-2"
        onPress={() => setIsOpen(!isOpen)}
      >
        <Text className="font-semibold">{title}</Text>
        <CountChip count={subtasks.length} tone={countTone} />
        <Box className="flex-1" />
        <Box style={{ transform: [{ rotate: isOpen ? '180deg' : '0deg' }] }}>
          <MyIcon name="chevron-down" size="lg" action="auxiliary" />
        </Box>
      </HapticPressable>
      {isOpen && (
        <FlatList
          // A task may have thousands of subtasks. A list inside the page's list only renders those on screen.
          data={subtasks}
          keyExtractor={({ subtask_id }) => String(subtask_id)}
          scrollEnabled={false}
          ItemSeparatorComponent={CardGap}
          renderItem={({ item }) => (
            <OtaSubtaskCard
              subtask={item}
              retrying={retrying}
              showRetryAction={!excluded.has(item.device_id)}
              submitting={item.subtask_id === submittingId}
              onRetry={onRetry}
            />
          )}
        />
      )}
    </Box>
  );
}

const CardGap = () => <Box className="h-2" />;
