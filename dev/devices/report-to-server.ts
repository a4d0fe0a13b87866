interface DeviceReport {
  sn: string;
  firmware_version: string;
  telemetry: object;
}

/** The app reads the state of devices from the server, so simulated devices must report theirs to it. */
export function reportToServer(address: string, report: DeviceReport): void {
  // Unit tests have neither a browser nor a server.
  if (typeof document === 'undefined') return;
  fetch(new URL('/report', address), { method: 'POST', body: JSON.stringify(report) }).catch((error) =>
    console.warn('The simulated device did not reach the server', error),
  );
}
