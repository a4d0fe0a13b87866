interface DeviceReport {
  sn: string;
  firmware_version: string;
  telemetry: object;
}

/** The app asks the server how a device is doing, so the server has to hear it from the device. */
export function reportToServer(address: string, report: DeviceReport): void {
  // Unit tests run without a browser, and without a server.
  if (typeof document === 'undefined') return;
  fetch(new URL('/report', address), { method: 'POST', body: JSON.stringify(report) }).catch((error) =>
    console.warn('The simulated device did not reach the server', error),
  );
}
