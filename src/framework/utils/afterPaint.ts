/** Once what has changed so far is on the screen. An application in the background draws nothing, so there it waits. */
export function afterPaint(): Promise<void> {
  return new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
}
