/** Invented makers: name, look of the wordmark (see `draw/labels.ts`), seat of the responsible company. */
const TABLE = `
  Aerolet     light     Rzeszów
  Ampero      heavy     Łódź
  Arcten      wide      Wrocław
  Aurvox      light     Warszawa
  Basalto     heavy     Kraków
  Bellavo     serif     Poznań
  Brissen     wide      Warszawa
  Caffara     script    Gdynia
  Denteva     light     Warszawa
  Drukta      heavy     Katowice
  Dustero     italic    Poznań
  Futerra     serif     Białystok
  Halcra      wide      Warszawa
  Hexfang     italic    Kraków
  Joyvia      heavy     Warszawa
  Kabello     italic    Łódź
  Kaltmar     wide      Wrocław
  Klikano     heavy     Gdańsk
  Kuchnar     serif     Lublin
  Lumenka     light     Kielce
  Lumiska     wide      Warszawa
  Lumivra     wide      Warszawa
  Lyvora      light     Kraków
  Mikserra    script    Rzeszów
  Mruczello   script    Toruń
  Myrixa      heavy     Warszawa
  Novexa      heavy     Katowice
  Ogniska     serif     Zakopane
  Onvira      light     Warszawa
  Optirra     wide      Warszawa
  Orlena      serif     Łódź
  Ostrix      italic    Poznań
  Ovelle      light     Gdańsk
  Parovia     script    Szczecin
  Pixmera     light     Katowice
  Raptorn     italic    Kraków
  Sylkea      script    Warszawa
  Tecvion     wide      Wrocław
  Tonelka     script    Bydgoszcz
  Trawello    italic    Olsztyn
  Valdherm    serif     Warszawa
  Vexar       italic    Warszawa
  Vistrel     wide      Gdańsk
  Zefiria     light     Sopot
  Zimora      heavy     Wronki
`;

/**
 * The table is one string, so the compiler can't hold its second column against these names.
 */
export type LogoStyle = 'light' | 'heavy' | 'wide' | 'serif' | 'script' | 'italic';

/**
 * Trimmed first, as the line breaks at both ends of the table would otherwise give two empty
 * producers. The order of the table is kept.
 */
export const producers = TABLE.trim()
  .split('\n')
  .map((line) => {
    // Columns are parted by two spaces or more, so a name or city of two words stays whole, but a
    // single space between columns would merge them. The cast checks nothing at run time: a
    // misspelt look passes through as it is.
    const [name, logo, city] = line.trim().split(/ {2,}/) as [string, LogoStyle, string];
    return { name, logo, city };
  });
