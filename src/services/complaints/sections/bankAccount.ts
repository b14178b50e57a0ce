/** "PL 61 1090 1014 …". A number that was stored with spaces keeps them. */
export function formatBankAccount(number: string): string {
  if (number.includes(' ')) return `PL ${number}`;
  const groups = number.slice(2).match(/.{1,4}/g) ?? [];
  return ['PL', number.slice(0, 2), ...groups].join(' ');
}
