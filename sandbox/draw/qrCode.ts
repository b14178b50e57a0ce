/*
 * Draws a decorative pattern seeded by the text, so the same text gives the same picture.
 */
import { chance, rngFor } from '../rng';

const SIZE = 25;
const CORNERS = [
  [0, 0],
  [SIZE - 7, 0],
  [0, SIZE - 7],
];

/** Looks like the QR code of the text; no scanner reads it. */
export function drawQRCode(text: string): string {
  const rng = rngFor('qr', text);
  // Includes one free module around each 7 wide marker. Tested before chance, so these modules use
  // up no random number.
  const isCorner = (x: number, y: number) =>
    CORNERS.some(([left, top]) => x >= left - 1 && x < left + 8 && y >= top - 1 && y < top + 8);
  let dots = '';
  for (let y = 0; y < SIZE; y += 1) {
    for (let x = 0; x < SIZE; x += 1) if (!isCorner(x, y) && chance(rng, 0.48)) dots += `M${x} ${y}h1v1h-1z`;
  }
  // The middle square runs the other way round, which cuts a hole under the default fill rule.
  const corners = CORNERS.map(([x, y]) => `M${x} ${y}h7v7h-7zM${x + 1} ${y + 1}v5h5v-5zM${x + 2} ${y + 2}h3v3h-3z`);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-2 -2 ${SIZE + 4} ${SIZE + 4}" width="290" height="290" shape-rendering="crispEdges"><rect x="-2" y="-2" width="100%" height="100%" fill="#fff"/><path fill="#000" d="${dots}${corners.join('')}"/></svg>`;
}
