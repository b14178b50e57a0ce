/**
 * Turns one comma-separated text into a list of search words under a language code. The split
 * needs whitespace after each comma, and a line break counts, so phrases such as "godziny
 * otwarcia" stay whole. English has an empty list, while a language without an entry gives
 * undefined.
 */
const PL = `adres, adresu, adresy, biura, biuro, biurze, bok, boku, chacie, chat, chata, chatu, czacie, czat, czata, czatem,
czatu, czynna, czynne, czynni, czynny, doradca, doradcy, dyzur, dyżur, dzwonić, e-mail, email, formularz, formularza,
formulaż, godzin, godzina, godziny, godziny otwarcia, godziny pracy, infolini, infolinia, infolinie, infolinii, informacja,
informacje, konakt, konsultanci, konsultant, konsultanta, kontak, kontakt, kontakt mailowy, kontaktem, kontaktowa,
kontaktowi, kontaktowy, kontaktu, mail, maila, maile, mejl, messenger, napisać, obsluga, obsługa, obslugi, obsługi, polacz,
polaczenie, polaczyc, pomoc, pomocy, porozmawiać, rozmowa, siedziba, skontaktowac, sms, support, tel, telefon, telefonem,
telefonu, telefony, telfon, telfonu, wiadomosc, wiadomości, wsparcia, wsparcie, zadzwoń, zadzwonić, zapytania, zapytanie`;

/** Who searches for these, misspelt or not, wants to reach a person. By language. */
export const ContactTileSynonyms: Record<string, string[] | undefined> = { pl: PL.split(/,\s+/), en: [] };
