// Only the browser has simulated devices.
export {};
