import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { Button } from '@/ui/kit/button';
import { UIKitProvider } from '@/ui/kit/ui-kit-provider';
import { DeviceControlModal } from './device-control-modal';

jest.useFakeTimers();
jest.mock('react-native/Libraries/Utilities/useWindowDimensions', () => ({
  default: () => ({ width: 390, height: 844, scale: 1, fontScale: 1 }),
}));

const settle = () => act(async () => void jest.advanceTimersByTime(1500));
const events: string[] = [];

function Owner() {
  const [visible, setVisible] = useState(true);
  return (
    <GestureHandlerRootView>
      <UIKitProvider>
        <Button testID="open" onPress={() => setVisible(true)} />
        <DeviceControlModal
          visible={visible}
          setVisible={setVisible}
          onConfirm={(action) => events.push(`confirm ${action}`)}
          onConfirmClose={(action) => events.push(`closed ${action}`)}
        />
      </UIKitProvider>
    </GestureHandlerRootView>
  );
}

async function slide(distance: number) {
  const { config } = getByGestureTestId('slide-to-confirm') as unknown as {
    config: { onUpdate: (event: { translationX: number }) => void; onDeactivate: () => void };
  };
  await act(async () => {
    config.onUpdate({ translationX: distance });
    config.onDeactivate();
  });
  await settle();
}

it('confirms the selected action when the knob has been dragged past 90% of its way', async () => {
  await render(<Owner />);
  await settle();
  await fireEvent.press(screen.getByText('Reset'));
  expect(screen.getByText('Swipe to reset the device')).toBeTruthy();
  await slide(241.2);
  expect(events).toEqual([]);
  await slide(241.3);
  expect(events).toEqual(['confirm reset', 'closed reset']);
  await settle();
  expect(screen.queryByText('Swipe to reset the device')).toBeNull();
});

it('shows all actions again when it is reopened', async () => {
  await render(<Owner />);
  await settle();
  await fireEvent.press(screen.getByText('Delete'));
  await fireEvent.press(screen.getByTestId('modal-close-button'));
  await settle();
  await fireEvent.press(screen.getByTestId('open'));
  await settle();
  expect(screen.getByText('More')).toBeTruthy();
  expect(screen.getByText('Restart')).toBeTruthy();
});
