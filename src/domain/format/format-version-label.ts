export function formatVersionLabel(version?: string | null): string {
  if (!version) return '--';
  return /^v/i.test(version) ? version : `V${version}`;
}
