/** For names written all in capitals: "BIELSKO-BIAŁA" becomes "Bielsko-Biała". */
export function capitalizeWords(text: string): string {
  return text.toLowerCase().replace(/(^|[ -])([^ -])/g, (start) => start.toUpperCase());
}
