/** The mask for a country's way to write phone numbers: "000-000-000" gives "999 999 999". */
export function buildPhoneMask(pattern: string): string {
  return pattern.replaceAll('0', '9').replaceAll('-', ' ');
}
