/** The language that the page declares, also while a browser translates it, else the device's first one: "pl". */
export function detectLanguage(): string {
  const meta = document.querySelector<HTMLMetaElement>('meta[name="lang"]');
  return meta?.content || document.documentElement.lang || navigator.language.split('-')[0];
}
