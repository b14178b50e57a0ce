/** In minutes, as `getTimezoneOffset` gives them, in January and in July. */
const SHOP_OFFSETS = [-60, -120];

let shopClock: Intl.DateTimeFormat | undefined;

/** The moment as the shop's clocks and calendars show it, wherever the phone is. It is for reading alone. */
export function shopDate(moment: Date | number = Date.now()): Date {
  const date = new Date(moment);
  const isPhoneInShopTime = SHOP_OFFSETS.every(
    (offset, half) => new Date(date.getFullYear(), half * 6, 1).getTimezoneOffset() === offset,
  );
  if (isPhoneInShopTime) return date;
  // Costs a phone a quarter of a second when it is first asked, in the middle of a listing.
  shopClock ??= new Intl.DateTimeFormat('sv', { timeZone: 'Europe/Warsaw', dateStyle: 'short', timeStyle: 'medium' });
  const read = new Date(shopClock.format(date).replace(' ', 'T'));
  read.setMilliseconds(date.getMilliseconds());
  return read;
}
