/**
 * Stands for code outside src/, which passes only what is documented, and brings collaborators with just the documented
 * operations.
 */

import { fireEvent, render, screen } from '@testing-library/react-native';
import { Slot } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';
import { type ReactNode, useContext } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import {
  AppProvider,
  ChangePasswordPage,
  DeviceInfoStep,
  LoraDeviceConfigurationStep,
  Modal,
  PortalContext,
} from './components';
import { Logger, ServerConfigService, useDevicesStore } from './core';
import {
  ActionManager,
  type BleActionApi,
  BleCommanderV2,
  BleEventManager,
  BleProtocolV2,
  DeviceManager,
} from './devices';
import { AuthSessionContext, useAddDeviceFlow, useDeviceDetailFromAPI } from './hooks';
import { httpClient, OFFICIAL_SERVER_NODES, SentryCrashReporter, tokenManager } from './shell';

jest.useFakeTimers();
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

const App = ({ children }: { children: ReactNode }) => (
  <GestureHandlerRootView>
    <AppProvider>{children}</AppProvider>
  </GestureHandlerRootView>
);

function Wizard() {
  const { sharedState, goNext, goBack } = useAddDeviceFlow();
  const displayInfo = { name: sharedState.currentStep };
  return <DeviceInfoStep displayInfo={displayInfo} onNext={goNext} goBack={goBack} onExit={jest.fn()} />;
}

function TwoReaders() {
  useDeviceDetailFromAPI('7', { autoUpdateStore: false });
  useDeviceDetailFromAPI('7');
  return null;
}

function Question() {
  const itemCount = useContext(PortalContext)?.items.length;
  return <Modal visible body={`${itemCount} items`} />;
}

describe('collaborators with just the documented operations', () => {
  const device = {
    check_password_reply: { result: 0 },
    product_sn: '31051234567f0010',
    tsl_version: 'v1.0',
    wifi_status: { scan_result: 0 },
    ans: [{ res: 0 }],
  };
  const actionApi = {
    logger: Logger,
    ipsoProtocol: {
      encodeRequest: () => [1],
      decodeResponse: () => device,
      resetIPSOServiceContext: () => {},
    },
    jsonProtocol: { encodeRequest: () => [1], decodeResponse: () => ({ result: { code: 0 }, data: {} }) },
    bleProtocol: { encodeFrame: (payload: number[]) => payload },
    bleCommander: { send: async () => [1] },
    bleManager: {
      getCurrentConnectedPeripheral: () => ({ id: 'P1' }),
      on: () => {},
      readRSSI: async () => -60,
      getSignal: async () => 3,
    },
  } as unknown as BleActionApi;

  test.each([
    ['BleAuth', '807190'],
    ['BleReadIPSOData'],
    ['BleQueryIPSOData', { queryKeys: ['product_sn'] }],
    ['BleWriteIPSOData', {}, [[1]]],
    ['BleWiFiReload'],
    ['BleWiFiScan'],
    ['BleTransmissionTest', { queryKeys: [] }],
    ['BleReadGateway'],
    ['BleWriteGateway', {}],
  ])('an action API runs %s', async (name, ...args) => {
    const outcome = ActionManager.getActionWithParams(name, actionApi, ...args)?.execute();
    await jest.runAllTimersAsync();
    expect(await outcome).not.toEqual(expect.objectContaining({ success: false }));
  });

  test('a link carries a command to the given peripheral', async () => {
    const protocol = new BleProtocolV2();
    const link = {
      beforeSend: async () => {},
      sendWithoutResponse: jest.fn(async () => {}),
      send: async () => [],
      receive: async () => protocol.encodeFrame([7]),
    };
    const reply = new BleCommanderV2(link, protocol, Logger).send([1], { peripheralId: 'P1' });
    await expect(reply).resolves.toEqual([7]);
    expect(link.sendWithoutResponse).toHaveBeenCalledWith([1], { peripheralId: 'P1' });
  });

  test('a session is ended by the page that changes the password', async () => {
    const logout = jest.fn(async () => {});
    const session = {
      status: 'authenticated' as const,
      isAuthenticated: true,
      isLoading: false,
      checkAuth: async () => {},
      logout,
      getUserId: async () => 'user-1',
    };
    jest.spyOn(tokenManager, 'getUserId').mockResolvedValue('user-1');
    jest.spyOn(httpClient, 'put').mockResolvedValue({ data: {} });
    await renderRouter({
      _layout: () => (
        <App>
          <AuthSessionContext value={session}>
            <Slot />
          </AuthSessionContext>
        </App>
      ),
      index: ChangePasswordPage,
    });
    await fireEvent.changeText(screen.getByLabelText('Old Password'), 'secret');
    await fireEvent.changeText(screen.getByLabelText('New Password'), 'Secret-2');
    await fireEvent.press(screen.getByRole('button', { name: 'Save' }));
    await pass(0);
    expect(logout).toHaveBeenCalledWith('credentialsChanged');
  });
});

describe('the documented arguments and no more', () => {
  test('a crash reporter needs none', () => {
    expect(new SentryCrashReporter().setRouteContext('/devices/123456/detail')).toBe('/devices/:id/detail');
  });

  test('a server configuration starts with its own default server', () => {
    const service = new ServerConfigService();
    service.initialize({ officialNodes: OFFICIAL_SERVER_NODES, defaultUrl: 'https://default.example' });
    expect(service.getServerUrl()).toBe('https://default.example');
  });

  test('an operation without arguments also handles a press', async () => {
    await render(<Wizard />);
    await fireEvent.press(screen.getByText('Next'));
    expect(screen.getByText('scanDevice')).toBeOnTheScreen();
  });

  test('a step that the user retries registers the device once, even if its report is ignored', async () => {
    const post = jest
      .spyOn(httpClient, 'post')
      .mockResolvedValue({ data: { device_id: '7', name: 'Shelf 4' } });
    const reload = jest.spyOn(DeviceManager, 'reloadLoRaWAN');
    reload.mockRejectedValueOnce(new Error('Connection lost')).mockResolvedValueOnce();
    const onNext = jest.fn();
    await render(
      <LoraDeviceConfigurationStep
        deviceInfo={{ sn: '310624C1B3E10023' }}
        peripheralId="P1"
        updateSharedState={jest.fn()}
        onNext={onNext}
        goBack={() => false}
        onExit={jest.fn()}
      />,
      { wrapper: App },
    );
    await pass(5000);
    await fireEvent.press(screen.getByText('Retry'));
    await pass(1000);
    expect(onNext).toHaveBeenCalledTimes(1);
    expect(post).toHaveBeenCalledTimes(1);
  });
});

describe('callers that use the same part at once', () => {
  test('one of two equal subscriptions can end alone, even twice', () => {
    const bus = new BleEventManager();
    const listener = jest.fn();
    const first = bus.on('scan', listener);
    bus.on('scan', listener);
    first.off();
    first.off();
    bus.emit('scan');
    expect(listener).toHaveBeenCalledTimes(1);
  });

  test('a reader that leaves the devices store alone does not keep another one from updating it', async () => {
    jest.spyOn(httpClient, 'get').mockResolvedValue({ data: { device_id: '7', name: 'New' } });
    useDevicesStore.getState().addDevice({ deviceId: '7', name: 'Old' });
    await renderRouter({
      index: () => (
        <App>
          <TwoReaders />
        </App>
      ),
    });
    await pass(1000);
    expect(useDevicesStore.getState().getDeviceInfo('7')?.name).toBe('New');
  });

  test('a component can read what the portal renders, and show a modal', async () => {
    await render(<Question />, { wrapper: App });
    await pass(1000);
    expect(screen.getByText('0 items')).toBeOnTheScreen();
  });
});
