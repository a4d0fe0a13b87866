import { bleRadio } from './ble.web';

// The browser's console and the end-to-end tests tell the simulated devices from here what to do wrong. They are put
// together when somebody first asks for them, be it a screen or a test.
Object.defineProperty(globalThis, 'qelRadio', { configurable: true, get: () => bleRadio });
