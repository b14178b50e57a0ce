/** Runs somebody else's script in the page; completes when it has run. */
export function loadScript(src: string, id = ''): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { src, id });
    script.addEventListener('load', () => resolve());
    script.addEventListener('error', () => reject(new Error('Cannot load a script')));
    document.head.append(script);
  });
}
