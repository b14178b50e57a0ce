/** The language that the page declares, else the device's first one: "pl". */
export function detectLanguage(): string {
  return document.documentElement.lang || navigator.language.split('-')[0];
}
