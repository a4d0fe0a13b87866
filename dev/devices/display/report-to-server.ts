import type { DisplayMemory } from './display-memory';

const writeAddress = (hex = '') =>
  hex
    .match(/../g)
    ?.map((pair) => Number.parseInt(pair, 16))
    .join('.');

/** The app asks the server how a device is doing, so the server has to hear it from the device. */
export function reportToServer({ product_sn, version, wifi_status, http_settings }: DisplayMemory): void {
  // Unit tests run without a browser, and without a server.
  if (!wifi_status || !http_settings || typeof document === 'undefined') return;
  const { ssid, rssi, ipv4 } = wifi_status;
  const { firmware_version } = version;
  const telemetry = { wifi_ssid: ssid, wifi_rssi: rssi, wifi_ipv4: writeAddress(ipv4) };
  fetch(new URL('/report', http_settings.server_address), {
    method: 'POST',
    body: JSON.stringify({ sn: String(product_sn).toUpperCase(), firmware_version, telemetry }),
  }).catch((error) => console.warn('The simulated device did not reach the server', error));
}
