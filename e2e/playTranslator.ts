/** Runs inside the page: puts a `<font>` in the place of each text, as a browser does that translates it. Words stay. */
export function playTranslator(): void {
  const translate = () => {
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    const texts: Text[] = [];
    while (walker.nextNode()) texts.push(walker.currentNode as Text);
    for (const text of texts) {
      if (!/\p{L}/u.test(text.data) || text.parentElement!.closest('font, script, style')) continue;
      const translation = document.createElement('font');
      translation.textContent = text.data;
      text.replaceWith(translation);
    }
  };
  addEventListener('DOMContentLoaded', () => setInterval(translate, 100));
}
