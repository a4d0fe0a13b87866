import { fireEvent, render, screen } from '@testing-library/react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { AddDeviceSuccessModal } from './add-device-success-modal';

test('rejects a blank name, and restores the initial name each time it opens', async () => {
  const onConfirm = jest.fn();
  const draw = (visible: boolean) => (
    <GestureHandlerRootView>
      <AddDeviceSuccessModal
        visible={visible}
        setVisible={() => {}}
        initialDeviceName="TD412"
        onConfirm={onConfirm}
        onSkip={() => {}}
        isUpdating={false}
      />
    </GestureHandlerRootView>
  );
  const { rerender } = await render(draw(true));
  const enter = async (name: string) => {
    await fireEvent.changeText(screen.getByLabelText('Device Name'), name);
    await fireEvent.press(screen.getByRole('button', { name: 'Confirm' }));
  };
  await enter(' ');
  expect(await screen.findByText('Content cannot be empty')).toBeTruthy();
  await enter('Shelf 4');
  expect(onConfirm.mock.calls).toEqual([['Shelf 4']]);

  await rerender(draw(false));
  await rerender(draw(true));
  expect(await screen.findByDisplayValue('TD412')).toBeTruthy();
});
