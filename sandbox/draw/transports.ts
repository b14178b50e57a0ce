const LOCKER = 'M13 12h22v24H13zM24 12v24M13 20h22M13 28h22';
const PARCEL = 'M12 18l12-6 12 6v13l-12 6-12-6zM12 18l12 6 12-6M24 24v13';

/** Ground, ink and drawing, on 48 by 48. */
const ICONS: Record<string, [string, string, string]> = {
  courier: [
    '#e3eff0',
    '#0b4f55',
    'M14 32h-4V15h18v17h-7M28 20h6l5 6v6h-3M28 32h1M14 32.5a3.5 3.5 0 1 0 7 0a3.5 3.5 0 1 0-7 0M29 32.5a3.5 3.5 0 1 0 7 0a3.5 3.5 0 1 0-7 0',
  ],
  express: ['#e3eff0', '#0b4f55', 'M27 10L15 27h9l-3 11 12-17h-9z'],
  store: ['#e3eff0', '#0b4f55', 'M11 21l3-8h20l3 8zM13 21v15h22V21M21 36v-9h6v9'],
  email: ['#e3eff0', '#0b4f55', 'M11 15h26v18H11zM11 16l13 10 13-10'],
  inpost: ['#ffd23f', '#26282b', LOCKER],
  dpd: ['#c8203c', '#fff', PARCEL],
  zabka: ['#1c7a36', '#fff', 'M14 19h20l2 17H12zM19 23v-7a5 5 0 0 1 10 0v7'],
  orlen: ['#b3261e', '#fff', 'M14 36V13h14v23M11 36h20M14 23h14M28 27h3v5a2.5 2.5 0 0 0 5 0V20l-4-4'],
};

/** The picture of a transport, or of a QXBox; null for any other name. */
export function drawTransport(name: string): string | null {
  if (name === 'qxbox-photo') return drawQXBox();
  if (!Object.hasOwn(ICONS, name)) return null;
  const [ground, ink, path] = ICONS[name];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="48" height="48" viewBox="0 0 48 48"><rect width="48" height="48" rx="12" fill="${ground}"/><path d="${path}" fill="none" stroke="${ink}" stroke-width="2.2" stroke-linecap="round" stroke-linejoin="round"/></svg>`;
}

function drawQXBox(): string {
  const doors = Array.from({ length: 24 }, (_, index) => {
    const [x, y] = [64 + (index % 6) * 39, 30 + Math.floor(index / 6) * 20];
    return `<rect x="${x}" y="${y}" width="36" height="17" rx="2" fill="${index === 8 ? '#bfe3e6' : '#17767e'}"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="360" height="128" viewBox="0 0 360 128"><rect width="360" height="128" fill="#dfe8ea"/><rect y="112" width="360" height="16" fill="#b9c4c6"/><rect x="59" y="14" width="241" height="100" rx="5" fill="#0b4f55"/><rect x="64" y="19" width="231" height="6" rx="2" fill="#ffd23f"/>${doors.join('')}</svg>`;
}
