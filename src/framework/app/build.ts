/** The first script of this build. Its address changes with whatever changes in the application. */
export const BUILD = document.querySelector<HTMLScriptElement>('script[type="module"][src]')?.src ?? '';
