import { useTaskManager } from '@/core/tasks/use-task-manager';
import { useBleState } from '@/nearby/use-ble-state';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import type { ButtonAction } from '@/ui/kit/button-style';
import { Text } from '@/ui/kit/text';
import { Header } from '@/ui/widgets/header';
import { PageScrollView } from '@/ui/widgets/page-scroll-view';
import { TaskItem } from './task-item';
import './example-tasks';

const SAMPLE_PERIPHERAL = '01:78:22:24:E1:24';

type TaskManagerState = ReturnType<typeof useTaskManager>;

/** For developers: not translated, and only accessible by its URL. */
export function TaskManagerExampleScreen() {
  const { taskManager, tasks, taskStatus } = useTaskManager();
  // Starts Bluetooth, because no other page has started it when this one is opened by its URL.
  useBleState();
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title="Task Manager" />
      <PageScrollView contentContainerClassName="gap-3">
        <QueueButtons taskManager={taskManager} />
        <Text role="heading" size="xl" className="font-semibold">
          Status
        </Text>
        <QueueStatus taskStatus={taskStatus} taskCount={tasks.length} />
        <Text role="heading" size="xl" className="font-semibold">
          Tasks
        </Text>
        {tasks.map((task) => (
          <TaskItem key={task.id} task={task} />
        ))}
        {tasks.length === 0 && <Text className="text-typography-secondary">No tasks yet. Add one!</Text>}
      </PageScrollView>
    </Box>
  );
}

function QueueButtons({ taskManager }: Pick<TaskManagerState, 'taskManager'>) {
  const submit = () =>
    taskManager.submit('ble-batch-task', { peripheralId: SAMPLE_PERIPHERAL }, { timeout: 60_000 });
  const buttons: { label: string; action: ButtonAction; act: () => void }[] = [
    { label: 'Add Task', action: 'primary', act: submit },
    { label: 'Start Queue', action: 'default', act: () => taskManager.start() },
    { label: 'Pause Queue', action: 'default', act: () => taskManager.pause() },
    { label: 'Clear Tasks', action: 'negative', act: () => taskManager.clear() },
    { label: 'Resume Tasks', action: 'secondary', act: () => taskManager.resume() },
  ];
  return (
    <Box className="flex-row flex-wrap gap-3">
      {buttons.map(({ label, action, act }) => (
        <HapticButton
          key={label}
          size="lg"
          action={action}
          variant={action === 'default' ? 'outline' : 'solid'}
          className="min-h-12"
          onPress={act}
        >
          <ButtonText>{label}</ButtonText>
        </HapticButton>
      ))}
    </Box>
  );
}

function QueueStatus({
  taskStatus,
  taskCount,
}: Pick<TaskManagerState, 'taskStatus'> & { taskCount: number }) {
  const { isPaused, isIdle, pendingSize } = taskStatus;
  const status = isPaused ? 'Paused' : isIdle ? 'idle' : 'Active';
  return (
    <Box className="gap-1 rounded-2xl border border-outline-100 bg-background-500 p-[15px]">
      <Text>{`Queue Status: ${status}`}</Text>
      <Text>{`Pending Tasks: ${pendingSize}`}</Text>
      <Text>{`Total Tasks: ${taskCount}`}</Text>
    </Box>
  );
}
