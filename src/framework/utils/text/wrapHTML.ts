/** The markup's nodes inside one element, in a document where nothing loads or runs. */
export function wrapHTML(html: string): HTMLDivElement {
  const wrapper = document.implementation.createHTMLDocument('').createElement('div');
  wrapper.innerHTML = html;
  return wrapper;
}
