// No leading zeros: some systems parse these numbers as octal, which results in a different address.
const PART = '(?:25[0-5]|2[0-4]\\d|1\\d\\d|[1-9]?\\d)';
const IPV4 = new RegExp(`^${PART}(?:\\.${PART}){3}$`);

export function isValidIPv4Address(text: string): boolean {
  return IPV4.test(text);
}
