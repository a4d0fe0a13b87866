import { FLEET_IDENTITIES } from '@dev/devices/fleet-identities';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { run } from '@/ble/ble-stack.fixture';
import type { ManagedTask } from '@/core/stores/task-store';
import { BleManager } from '@/device-ops/wiring';
import { runBleBatchTask, runMockTask } from './example-tasks';
import { TaskManagerExampleScreen } from './task-manager-example-screen';

jest.mock('expo-router', () => ({ useRouter: jest.fn() }));
jest.useFakeTimers();

beforeEach(() => void jest.spyOn(console, 'debug').mockReturnValue());

const createContext = <Payload,>(payload: Payload) => ({
  task: {} as ManagedTask,
  payload,
  isAborted: () => false,
  throwIfAborted: () => {},
  updateProgress: jest.fn(),
});

test('a task fails when its device is not found, and can be retried, cancelled and removed', async () => {
  await render(<TaskManagerExampleScreen />);
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
  await press('Add Task');
  screen.getByText('ble-batch-task (#1)');
  screen.getByText('Pending Tasks: 1');
  await press('Start Queue');
  screen.getByText('Queue Status: Active');
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  screen.getByText('failed');
  screen.getByText(/^Error: .*not found/);
  expect(screen.queryByRole('button', { name: 'Cancel' })).toBeNull();
  await press('Pause Queue');
  await press('Retry');
  await press('Cancel');
  screen.getByText('Error: canceled by user');
  await press('Remove');
  screen.getByText('No tasks yet. Add one!');
});

test('the batch task reads its device 50 times', async () => {
  await run(BleManager.init());
  const { peripheralId = '' } = FLEET_IDENTITIES[0] ?? {};
  const batch = createContext({ peripheralId });
  const { results } = await run(runBleBatchTask(batch));
  expect(results).toHaveLength(50);
  expect(results[49]).toMatchObject({ model: 'TD412A' });
  expect(batch.updateProgress).toHaveBeenLastCalledWith(1);
});

test('the mock task only fails for random numbers above 0.7', async () => {
  const chance = jest.spyOn(Math, 'random').mockReturnValueOnce(0.7).mockReturnValueOnce(0.71);
  await expect(run(runMockTask(createContext({ duration: 10 })))).resolves.toEqual({ result: 'completed' });
  await expect(run(runMockTask(createContext({ duration: 10 })))).rejects.toThrow(
    'This is a mock random error!',
  );
  expect(chance).toHaveBeenCalledTimes(2);
});
