const WEIGHTS = [6, 5, 7, 2, 3, 4, 5, 6, 7];

/** True when the tenth digit of the Polish tax number follows from the nine before it. */
export function isValidNip(text: string): boolean {
  const sum = WEIGHTS.reduce((total, weight, index) => total + weight * Number(text[index]), 0);
  return sum % 11 === Number(text[WEIGHTS.length]);
}
