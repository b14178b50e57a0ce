/*
 * Lists the consents that forms ask for, and tells which belong to a place and whether a
 * registration lacks a required one. A customer's answers are kept in customer.consents under the
 * ids given here, so an id has to keep its meaning once answers are stored.
 */
import type { Customer } from '../../world';

export interface Consent {
  id: number;
  /** The forms that ask for it. */
  places: string[];
  text: string;
  /** The whole wording, where `text` is its short form. */
  more?: string;
  required?: boolean;
  /** What it governs. */
  functionality?: string[];
}

/**
 * Shared by the list and the check of registrations, so that both name the same place.
 */
const REGISTRATION = 'customers/registration';

export const CONSENTS: Consent[] = [
  {
    id: 11,
    places: [REGISTRATION],
    text: 'Akceptuję <a href="/regulamin">regulamin sklepu</a>.',
    required: true,
  },
  {
    id: 12,
    places: [REGISTRATION, 'newsletter'],
    text: 'Chcę dostawać e-maile o promocjach i kody rabatowe.',
    more: 'Zgadzam się, aby Quendrix wysyłał na mój adres e-mail informacje handlowe. Zgodę mogę cofnąć w każdej chwili w ustawieniach konta.',
    functionality: ['newsletter'],
  },
  {
    id: 13,
    places: [REGISTRATION],
    text: 'Chcę dostawać SMS-y o okazjach w moim sklepie.',
    more: 'Zgadzam się, aby Quendrix używał mojego numeru telefonu do marketingu bezpośredniego. Zgodę mogę cofnąć w każdej chwili.',
    functionality: ['sms'],
  },
  {
    id: 14,
    places: ['mobile_application'],
    text: 'Chcę dostawać powiadomienia w aplikacji.',
    functionality: ['push_notification'],
  },
  {
    id: 15,
    places: ['availability_notification'],
    text: 'Adresu użyjemy tylko po to, aby raz powiadomić Cię o dostępności produktu.',
  },
];

/** What forms tell about the use of the data, by place. */
export const DATA_INFORMATION: Record<string, string> = {
  register:
    '<p>Administratorem Twoich danych jest Quendrix S.A. Przetwarzamy je, aby prowadzić Twoje konto. Szczegóły opisuje <a href="/polityka-prywatnosci">polityka prywatności</a>.</p>',
};

export function consentsAt(place: string): Consent[] {
  return CONSENTS.filter(({ places }) => places.includes(place));
}

/**
 * Of the consents asked for at registration only 11 is required: [12, 13] gives true and [11]
 * gives false. Ids that do not belong to the form make no difference.
 */
export function lacksRegistrationConsent(ids: number[]): boolean {
  return consentsAt(REGISTRATION).some(({ id, required }) => required && !ids.includes(id));
}

/**
 * Consents that are not among the ids keep their value. The ids are not checked against CONSENTS.
 */
export function setConsents(customer: Customer, ids: number[], isGiven: boolean): void {
  for (const id of ids) customer.consents[id] = isGiven;
}
