/** The name's end from its last full stop on, unless it begins with that. */
const ENDING = /(?<=.)\.[^.]*$/;
const TIME_STAMP = /-\d{13}(?=\.[^.]*$|$)/;

/** "scan.pdf" becomes "scan-1773651600000.pdf". */
export function withTimeStamp(name: string, time: number): string {
  const [ending = ''] = ENDING.exec(name) ?? [];
  return `${name.slice(0, name.length - ending.length)}-${time}${ending}`;
}

export function withoutTimeStamp(name: string): string {
  return name.replace(TIME_STAMP, '');
}

export function endingOf(name: string): string {
  return (ENDING.exec(name)?.[0] ?? '').slice(1).toLowerCase();
}
