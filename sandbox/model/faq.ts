/** The menus by which questions are grouped. */
export const FAQ_MENUS = { loyalty: 701 };

/** Menu, question, answer. */
export const QUESTIONS = (
  [
    [
      FAQ_MENUS.loyalty,
      'Czy członkostwo przedłuża się samo?',
      'Nie. Na 30 dni przed końcem przypomnimy Ci o nim, a decyzja należy do Ciebie.',
    ],
    [
      FAQ_MENUS.loyalty,
      'Jak skorzystać z Ceny Plus?',
      'Wystarczy, że się zalogujesz. W sklepie pokaż przy kasie <strong>Kartę Klienta</strong> z aplikacji.',
    ],
    [
      FAQ_MENUS.loyalty,
      'Czy Plus obejmuje sprzedawców Marketplace?',
      'Darmowa dostawa i dłuższy zwrot dotyczą produktów, które sprzedaje Quendrix.',
    ],
    [FAQ_MENUS.loyalty, 'Czy mogę zrezygnować?', 'Tak, w ciągu 14 dni od zakupu. Napisz do nas, a oddamy opłatę.'],
  ] as const
).map(([menu, name, answer], index) => ({
  id: 7001 + index,
  name,
  content: `<p>${answer}</p>`,
  categories: [{ id: menu }],
}));
