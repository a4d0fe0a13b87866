import type { ManagedTask } from '@/core/stores/task-store';
import { TaskManager } from '@/core/tasks/task-manager';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';
import { ProgressBar } from '@/ui/widgets/progress-bar';

const formatTime = (time?: number) => (time ? new Date(time).toLocaleString() : '-');

function describeTask(task: ManagedTask, percent: number): string[] {
  return [
    `Created At: ${formatTime(task.createdAt)}`,
    `Progress: ${percent}%`,
    `Attempts: ${task.attempts}`,
    `Start Time: ${formatTime(task.startTime)}`,
    `End Time: ${formatTime(task.endTime)}`,
    `Duration: ${task.duration ? `${task.duration}ms` : '-'}`,
  ];
}

export function TaskItem({ task }: { task: ManagedTask }) {
  const { id, taskName, status, error } = task;
  const percent = Math.round(task.progress * 100);
  const actions = [
    { label: 'Retry', isOffered: status === 'failed', act: () => TaskManager.retry(id) },
    {
      label: 'Cancel',
      isOffered: status === 'idle' || status === 'pending',
      act: () => TaskManager.cancel(id, 'canceled by user'),
    },
    { label: 'Remove', isOffered: true, act: () => TaskManager.remove(id) },
  ];
  return (
    <Box className="gap-2 rounded-2xl border border-outline-100 bg-background-500 p-[15px]">
      <Box className="flex-row gap-3">
        <Text className="flex-1 font-medium">{`${taskName} (#${id.split('-')[0]})`}</Text>
        <Text className="text-typography-secondary">{status}</Text>
      </Box>
      <ProgressBar percent={percent} />
      <Box>
        {describeTask(task, percent).map((line) => (
          <Text key={line} size="sm" className="text-typography-secondary tabular-nums">
            {line}
          </Text>
        ))}
        {error ? <Text size="sm" className="text-error-600">{`Error: ${error}`}</Text> : null}
      </Box>
      <Box className="flex-row gap-3">
        {actions.map(
          ({ label, isOffered, act }) =>
            isOffered && (
              <HapticButton key={label} size="lg" action="default" className="min-h-12 flex-1" onPress={act}>
                <ButtonText>{label}</ButtonText>
              </HapticButton>
            ),
        )}
      </Box>
    </Box>
  );
}
