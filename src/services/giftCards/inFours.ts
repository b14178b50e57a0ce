/** A card's number as it is printed. */
export function inFours(number: string): string {
  return number.replace(/\d{4}(?=\d)/g, '$& ');
}
