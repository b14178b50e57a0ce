import { colours } from './colours';

/** A gift box in paper of one colour, with a ribbon of another. */
export function giftWrap(paper: string, ribbon: string): string {
  const [box, band] = [colours[paper].hex, colours[ribbon].hex];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="0 0 400 400">
    <ellipse cx="200" cy="348" rx="140" ry="12" opacity=".12"/>
    <rect x="80" y="170" width="240" height="176" rx="10" fill="${box}"/>
    <rect x="80" y="170" width="240" height="26" opacity=".16"/>
    <rect x="64" y="128" width="272" height="56" rx="10" fill="${box}"/>
    <rect x="182" y="128" width="36" height="218" fill="${band}"/>
    <path d="M200 124C170 50 104 60 120 102c8 20 46 24 80 22Zm0 0c30-74 96-64 80-22-8 20-46 24-80 22Z"
      fill="none" stroke="${band}" stroke-width="18" stroke-linejoin="round"/>
    <circle cx="200" cy="122" r="19" fill="${band}"/>
  </svg>`;
}
