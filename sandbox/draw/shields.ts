import { colours } from './colours';

/** What a kind of protection guards against, drawn on 400 by 400. */
const SIGNS: Record<string, string> = {
  tick: 'm140 205 42 42 82-92',
  plus: 'M200 140v120M140 200h120',
  bolt: 'm215 125-55 85h80l-55 80',
  case: 'M140 170h120v85H140zM175 170v-28h50v28',
};

/** The picture of a group of warranties; null for a sign or colour that there isn't. */
export function shield(sign: string, colour: string): string | null {
  if (!Object.hasOwn(SIGNS, sign) || !Object.hasOwn(colours, colour)) return null;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="0 0 400 400">
    <path d="M200 40 336 88v112c0 78-56 132-136 164C120 332 64 278 64 200V88Z" fill="${colours[colour].hex}"/>
    <path d="M200 40 336 88v112c0 78-56 132-136 164Z" opacity=".12"/>
    <path d="${SIGNS[sign]}" fill="none" stroke="#fff" stroke-width="26" stroke-linecap="round" stroke-linejoin="round"/>
  </svg>`;
}
