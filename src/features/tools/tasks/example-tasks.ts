import { TaskManager } from '@/core/tasks/task-manager';
import type { TaskRunContext } from '@/core/tasks/task-run';
import { sleep } from '@/core/timing/sleep';
import { DeviceModel } from '@/device-model/device-model';
import { BleManager, DeviceManager } from '@/device-ops/wiring';
import type { DeviceInfo } from '@/domain/device/device-info';
import { errorText } from '@/domain/errors/error-text';

const MOCK_STEPS = 10;
const BATCH_PASSES = 50;

/** Fails at random in about 30% of the runs. */
export async function runMockTask(context: TaskRunContext<{ duration: number }>) {
  const { payload, throwIfAborted, updateProgress } = context;
  console.debug('mock-task started', payload);
  for (let step = 1; step <= MOCK_STEPS; step++) {
    throwIfAborted();
    await sleep(payload.duration / MOCK_STEPS);
    throwIfAborted();
    updateProgress(step / MOCK_STEPS);
    console.debug('mock-task progress', step / MOCK_STEPS);
  }
  if (Math.random() > 0.7) throw new Error('This is a mock random error!');
  console.debug('mock-task completed');
  return { result: 'completed' };
}

async function readDevice(peripheralId: string): Promise<DeviceInfo> {
  await BleManager.connect(peripheralId);
  await DeviceManager.auth(DeviceManager.config.password, 'phone', peripheralId);
  const { tslInfo } = await DeviceManager.read(peripheralId);
  return DeviceModel.fromTSL(tslInfo).toDeviceInfo();
}

/** Reads one device repeatedly. An error is returned in the result, which makes the task fail. */
export async function runBleBatchTask(context: TaskRunContext<{ peripheralId: string }>) {
  const results: DeviceInfo[] = [];
  try {
    for (let pass = 1; pass <= BATCH_PASSES; pass++) {
      context.throwIfAborted();
      results.push(await readDevice(context.payload.peripheralId));
      context.updateProgress(pass / BATCH_PASSES);
    }
    return { results };
  } catch (error) {
    console.debug('ble-batch-task failed', error);
    return { results: [], error: errorText(error) };
  }
}

TaskManager.define('mock-task', runMockTask);
TaskManager.define('ble-batch-task', runBleBatchTask);
