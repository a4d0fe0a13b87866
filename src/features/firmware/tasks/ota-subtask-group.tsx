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
  /** Whose retry the server has taken, or may have. */
  excludedRetryDeviceIds: readonly string[];
  /** Those of the retry that runs keep their buttons until it is over. */
  pendingRetryDeviceIds: readonly string[];
  retryTrigger: RetryTrigger | null;
  onRetry: RetrySubtasks;
}

/** The devices of a task that fared alike. A tap on the title folds them away. */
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
          // A task may have thousands of them: inside the page's own list only those in sight are drawn.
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
