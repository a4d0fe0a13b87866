import { BleAdapterEvent } from '../adapter/ble-adapter-event';
import { isGoingOff } from '../adapter/ble-state-manager';
import type { NativeAdapter } from '../adapter/native-adapter';
import { BleError } from '../ble-error';

/**
 * Calls back when the phone reports that the link is lost or that Bluetooth goes off: the event bus keeps quiet
 * about connections that are ended silently. Returns the way to stop listening.
 */
export function onLinkLost(
  adapter: NativeAdapter,
  peripheralId: string,
  listener: (reason: BleError) => void,
): () => void {
  const subscriptions = [
    adapter.addEventListener(BleAdapterEvent.DisconnectPeripheral, ({ peripheral }) => {
      if (peripheral === peripheralId) listener(BleError.create('NOT_CONNECTED_PERIPHERAL'));
    }),
    adapter.addEventListener(BleAdapterEvent.DidUpdateState, ({ state }) => {
      if (isGoingOff(state)) listener(BleError.create('BLE_NOT_ENABLED'));
    }),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}
