import { BleEventManager } from './ble-event-manager';
import { createLogRecorder } from './ble-stack.fixture';

const createBus = () => new BleEventManager(createLogRecorder().logger);

it('calls every listener, even when another one throws or unsubscribes during the event', () => {
  const bus = createBus();
  const heard: string[] = [];
  const once = bus.on('stateChange', () => {
    heard.push('once');
    once.off();
  });
  bus.on('stateChange', () => {
    throw new Error('broken screen');
  });
  const last = (state: string) => void heard.push(state);
  bus.on('stateChange', last);
  bus.emit('stateChange', 'on');
  bus.emit('stateChange', 'off');
  bus.off('stateChange', last);
  bus.emit('stateChange', 'on');
  expect(heard).toEqual(['once', 'on', 'off']);
});

it('keeps a one-time interceptor until it has suppressed an event', () => {
  const bus = createBus();
  const heard: string[] = [];
  bus.on('stateChange', (state) => heard.push(state));
  bus.on('scan', () => heard.push('scan'));
  bus.addEmitInterceptorOnce((event) => event !== 'scan');
  for (const state of ['on', 'off'] as const) {
    bus.emit('stateChange', state);
    bus.emit('scan');
  }
  expect(heard).toEqual(['on', 'off', 'scan']);
});

it('asks every interceptor, even when an earlier one suppresses the event', () => {
  const bus = createBus();
  const later = jest.fn(() => true);
  bus.addEmitInterceptor(() => false);
  bus.addEmitInterceptor(later);
  bus.emit('stateChange', 'on');
  expect(later.mock.calls).toEqual([['stateChange', 'on']]);
});
