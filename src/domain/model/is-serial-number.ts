const SERIAL_NUMBER = /^[0-9A-F]{16}$/i;

/** Whether a text has the form of a serial number. Whether it names a model is another question. */
export const isSerialNumber = (text: string): boolean => SERIAL_NUMBER.test(text);
