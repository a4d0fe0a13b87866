import { bleRadio } from './ble.web';

// Lets the browser's console and the end-to-end tests control the simulated devices. The getter delays creating them
// until they are first used.
Object.defineProperty(globalThis, 'qelRadio', { configurable: true, get: () => bleRadio });
