const SERIAL_NUMBER = /^[0-9A-F]{16}$/i;

/** Only checks the format. The model may still be unknown. */
export const isSerialNumber = (text: string): boolean => SERIAL_NUMBER.test(text);
