import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { GatewayNetworkConfigForm, type GatewayNetworkConfigFormHandle } from './gateway-network-config-form';

test('requires and submits IP address, subnet mask and gateway only for a static configuration', async () => {
  const form = createRef<GatewayNetworkConfigFormHandle>();
  const onSubmit = jest.fn();
  await render(
    <GestureHandlerRootView>
      <GatewayNetworkConfigForm
        ref={form}
        initialNetworkConfig={{ wanType: 'static', ip: '10.0.0.9', mask: '', dns: '1.1.1.1' }}
        onSubmit={onSubmit}
      />
    </GestureHandlerRootView>,
  );
  const submit = () => act(async () => form.current?.submit());
  const choose = async (wanType: string) => {
    await fireEvent.press(screen.getByTestId('form-select-trigger'));
    await fireEvent.press(screen.getByTestId(`form-select-option-${wanType}`));
    await fireEvent.press(screen.getByTestId('form-select-confirm'));
  };
  await submit();
  expect(screen.getByText('Subnet Mask is required')).toBeOnTheScreen();
  await fireEvent.changeText(screen.getByLabelText('Subnet Mask'), '255.255.255');
  await screen.findByText('Enter a valid IPv4 address');
  expect(onSubmit).not.toHaveBeenCalled();

  await choose('dhcp');
  await submit();
  expect(onSubmit).toHaveBeenLastCalledWith({ wanType: 'dhcp', dns: '1.1.1.1' });

  await choose('static');
  await fireEvent.changeText(screen.getByLabelText('Subnet Mask'), '255.255.255.0');
  await fireEvent.changeText(screen.getByLabelText('Gateway'), '10.0.0.1');
  await submit();
  expect(onSubmit).toHaveBeenLastCalledWith({
    wanType: 'static',
    ip: '10.0.0.9',
    mask: '255.255.255.0',
    gateway: '10.0.0.1',
    dns: '1.1.1.1',
  });
});
