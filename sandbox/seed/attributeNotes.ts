// What the shop's editors add to attributes, by their codes.

/** Explains the attribute, on tiles and above its filter. */
export const ATTRIBUTE_HINTS: Record<string, string | undefined> = {
  ladownosc:
    '<p>Największa masa <strong>suchego</strong> prania na jeden cykl.</p><p>Dla dwóch osób wystarczy 6–7 kg, dla rodziny warto wybrać co najmniej 8 kg.</p>',
  predkosc_wirowania: '<p>Im szybciej wiruje bęben, tym mniej wody zostaje w praniu i tym krócej ono schnie.</p>',
  klasa_energetyczna:
    '<p>Od A (najoszczędniejsza) do G. Klasy porównuj tylko między urządzeniami tego samego rodzaju.</p>',
  odswiezanie:
    '<p>Ile razy na sekundę ekran rysuje obraz. Od 120 Hz ruch w grach i sporcie jest wyraźnie płynniejszy.</p>',
  pamiec_ram: '<p>Decyduje o tym, ile aplikacji działa naraz bez spowolnień.</p>',
};

export const VALUE_HINTS: Record<string, Record<string, string | undefined> | undefined> = {
  technologia: {
    OLED: '<p>Każdy piksel świeci sam, więc czerń jest naprawdę czarna.</p>',
    QLED: '<p>Kropki kwantowe dają żywe kolory także w jasnym pokoju.</p>',
    'Mini LED': '<p>Tysiące małych diod podświetlają tylko te części obrazu, które mają być jasne.</p>',
  },
};

/** Filters whose values stand in groups: the groups' names, and which of them a value belongs to. */
export const VALUE_GROUPS: Record<string, { names: string[]; indexOf(text: string): number } | undefined> = {
  przekatna_ekranu: {
    names: ['do 6,4"', '6,5"–9"', '10"–14,9"', '15"–19"', '20"–49"', '50"–59"', '60"–69"', 'od 70"'],
    indexOf: (text) =>
      [6.5, 10, 15, 20, 50, 60, 70].filter((from) => Number.parseFloat(text.replace(',', '.')) >= from).length,
  },
};

/** Filters that the application's drawer must leave out. */
export const FILTER_SETTINGS: Record<string, { hidden?: boolean; position?: string } | undefined> = {
  poziom_halasu_podczas_wirowania: { hidden: true },
  typ_pralki: { position: 'TOP' },
  sterowanie_smartfonem: { position: 'TOP' },
};
