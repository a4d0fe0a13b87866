import { BleError } from '@/ble/ble-error';
import { IPSOProtocolError } from '@/device-ops/codec/ipso-protocol-error';
import { stableHash } from './stable-hash';
import type { WifiSelection } from './wifi-networks';

type WifiCredentials = Pick<WifiSelection, 'wifi' | 'password'>;

/** Hashed, since they outlive the page that they were typed in. */
const refused = new Set<string>();

const hashOf = ({ wifi, password }: WifiCredentials) =>
  stableHash(JSON.stringify([wifi.ssid, wifi.security_mode, password]));

/** A lost link says nothing of the network. */
const isLinkFailure = (failure: unknown) =>
  failure instanceof BleError || failure instanceof IPSOProtocolError;

/** Learns from a device that is joining a network whether the password still opens it. */
export async function watchJoining(
  network: WifiCredentials,
  joining: Promise<unknown>,
  signal: AbortSignal,
): Promise<void> {
  try {
    await joining;
    refused.delete(hashOf(network));
  } catch (failure) {
    if (!signal.aborted && !isLinkFailure(failure)) refused.add(hashOf(network));
    throw failure;
  }
}

/** Whether a device was not let in with it, the last time that one tried. */
export const isPasswordRefused = (network: WifiCredentials): boolean => refused.has(hashOf(network));
