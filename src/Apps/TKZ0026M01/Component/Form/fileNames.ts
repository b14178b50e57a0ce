const TIME_STAMP = /-\d{13}(?=\.[^.]*$|$)/;

/** "scan.pdf" becomes "scan-1773651600000.pdf". */
export function withTimeStamp(name: string, time: number): string {
  const end = startOfEnding(name);
  return `${name.slice(0, end)}-${time}${name.slice(end)}`;
}

export function withoutTimeStamp(name: string): string {
  return name.replace(TIME_STAMP, '');
}

export function endingOf(name: string): string {
  return name.slice(startOfEnding(name) + 1).toLowerCase();
}

/** The last full stop, unless the name begins with it: ".env" has no ending. */
function startOfEnding(name: string): number {
  const dot = name.lastIndexOf('.');
  return dot > 0 ? dot : name.length;
}
