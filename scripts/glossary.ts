/** One name for each thing that the shop talks about, and the other names, which its texts don't use. */
const GLOSSARY: { say: string; notAs: RegExp; except?: RegExp }[] = [
  // The tab's label is read out with its picture, which says "QX+".
  { say: 'Quendrix Plus, or Plus', notAs: /\bQX Plus\b/, except: /^Layout\.Tabs/ },
  // "Plus" has cases when it stands alone, none after a noun: "Ceny Plus"; a "konto Plus" is what a customer buys.
  { say: 'z Plusem, do Plusa', notAs: /\b(bez|dla|do|na|w|z|z kontem) Plus\b/i },
  // A "gwarancja" is the maker's. What the shop sells beside it is "ochrona"; one kind of it is called "Gwarancja Plus".
  {
    say: 'ochrona',
    notAs: /gwarancj(?!a Plus)/i,
    except: /^(Checkout\.pos|HelpCenter|Product\.availability|Product\.Show\.TechnicalData)\./,
  },
  { say: 'kod produktu', notAs: /(nr|numer\w*) (produktu|katalogow\w+)/i },
  { say: 'kierunkowy', notAs: /\bprefiks/i },
  { say: 'Quendrix S.A.', notAs: /Quendrix sp\./i },
  { say: 'schowek', notAs: /list\w* życzeń|ulubion/i },
  { say: 'e-mail', notAs: /\bemail|(?<!e-)\bmail/i },
];

/** "Cart.title: say ochrona" for each text that uses another name. */
export function findStrangeWords(texts: Record<string, string>): string[] {
  return Object.entries(texts).flatMap(([key, text]) => {
    const words = text.replace(/<[^>]*>|\{\w+\}|\S+@\S+/g, ' ');
    const broken = GLOSSARY.filter(({ notAs, except }) => notAs.test(words) && !except?.test(key));
    return broken.map(({ say }) => `${key}: say ${say}`);
  });
}
