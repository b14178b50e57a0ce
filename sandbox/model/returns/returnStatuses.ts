/** What a return goes through; histories hold these. */
export const ReturnStatus = { REGISTERED: 'registered', ACCEPTED: 'accepted', REFUNDED: 'refunded' } as const;

interface StatusLook {
  name: string;
  colour: string;
  /** 1 at the beginning, 2 on the way, 3 at the end. */
  type: 1 | 2 | 3;
  /** HTML: what it means at the retailer, and at a seller. */
  own: string;
  sellers: string;
}

export const RETURN_STATUSES: Record<string, StatusLook> = {
  [ReturnStatus.REGISTERED]: {
    name: 'Zgłoszony',
    colour: '#b35300',
    type: 1,
    own: '<p>Mamy Twoje zgłoszenie i czekamy na paczkę. Na odesłanie masz 14 dni.</p>',
    sellers: '<p>Sprzedawca dostał Twoje zgłoszenie. W ciągu 2 dni napisze, dokąd odesłać produkt.</p>',
  },
  [ReturnStatus.ACCEPTED]: {
    name: 'Przyjęty',
    colour: '#1f6fb2',
    type: 2,
    own: '<p>Paczka dotarła, sprawdzamy zawartość. Zajmuje to zwykle <strong>3 dni</strong>.</p>',
    sellers: '<p>Sprzedawca ma paczkę i sprawdza jej zawartość.</p>',
  },
  [ReturnStatus.REFUNDED]: {
    name: 'Pieniądze zwrócone',
    colour: '#1a7f37',
    type: 3,
    own: '<p>Przelew wyszedł. Bank zaksięguje go najpóźniej następnego dnia roboczego.</p>',
    sellers: '<p>Sprzedawca zlecił zwrot pieniędzy tą samą drogą, którą zapłacono.</p>',
  },
};
