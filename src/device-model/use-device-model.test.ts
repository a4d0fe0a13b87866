import { act, renderHook } from '@testing-library/react-native';
import { useDevicesStore } from '@/core/stores/devices-store';
import type { DeviceInfo } from '@/domain/device/device-info';
import { useDeviceModel } from './use-device-model';
import { useDeviceModels } from './use-device-models';
import { getWritableDeviceSettingInfo } from './writable-device-setting-info';

const SN = '3105000000010000';
const { setDevices, updateDevice, getDeviceInfo } = useDevicesStore.getState();

beforeEach(() => setDevices([{ deviceId: 'd1', sn: SN, name: 'Hall', battery: 50, updateTime: 1 }]));

const renderModel = async () => {
  const { result, rerender } = await renderHook(() => useDeviceModel('d1'));
  return { result, rerender };
};

it('returns the same model until the record changes', async () => {
  const { result, rerender } = await renderModel();
  const { deviceModel } = result.current;
  await rerender({});
  expect(result.current.deviceModel).toBe(deviceModel);
  await act(async () => updateDevice(SN, { battery: 49 }));
  expect(result.current.deviceModel.battery).toBe(49);
});

it('stores an edit without reverting changes since the last render', async () => {
  const { result } = await renderModel();
  await act(async () => {
    updateDevice('d1', { battery: 10 });
    result.current.updateDeviceModel({ name: 'Door' });
    result.current.updateDeviceModel({ description: 'left' });
  });
  expect(getDeviceInfo('d1')).toEqual({
    deviceId: 'd1',
    sn: SN,
    name: 'Door',
    description: 'left',
    battery: 10,
    updateTime: 1,
  });
});

it('throws on an edit that would make the record invalid', async () => {
  const { result } = await renderModel();
  const before = getDeviceInfo('d1');
  expect(() => result.current.updateDeviceModel({ sn: 5 } as unknown as DeviceInfo)).toThrow(
    'Validation failed: [{"property":"sn","value":5,"constraints":["该字段必须是字符串"]}]',
  );
  expect(getDeviceInfo('d1')).toBe(before);
});

it('returns no model for a missing device with `allowMissing`, and throws without it', async () => {
  const { result } = await renderHook(() => useDeviceModel('d2', { allowMissing: true }));
  expect([result.current.deviceModel, result.current.deviceInfo]).toEqual([undefined, undefined]);
  result.current.updateDeviceModel({ name: 'x' });
  expect(useDevicesStore.getState().devices).toHaveLength(1);

  jest.spyOn(console, 'error').mockImplementation();
  await expect(renderHook(() => useDeviceModel('d2'))).rejects.toThrow('was not found in the store.');
});

it('returns all devices as models', async () => {
  const { result } = await renderHook(() => useDeviceModels());
  expect(result.current.map(({ sn }) => sn)).toEqual([SN]);
});

it('returns only the settings that may be written to a device', () => {
  const record = {
    sn: SN,
    reportingInterval: 600,
    wifiStatus: { ssid: 'Office' },
    wifiSetting: { ssid: 'Office', mac: 'aa', info_version: 1 },
    httpSetting: { server_address: 'http://a', info_version: 1 },
    mqttSetting: { mqtt_port: 1883, info_version: 1 },
    lorawanSetting: { mode: 0, devEui: 'ff' },
  };
  expect(getWritableDeviceSettingInfo(record)).toEqual({
    reportingInterval: 600,
    wifiSetting: { ssid: 'Office' },
    httpSetting: { server_address: 'http://a' },
    mqttSetting: { mqtt_port: 1883 },
    lorawanSetting: { mode: 0 },
  });
  expect(getWritableDeviceSettingInfo({ sn: SN })).toEqual({});
});
