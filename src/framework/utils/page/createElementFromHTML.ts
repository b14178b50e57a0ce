/** The one element of the HTML text, made anew so that a script runs when it is added to the page. */
export function createElementFromHTML(html: string): HTMLElement {
  const template = document.createElement('template');
  template.innerHTML = html;
  const [source, ...others] = template.content.childNodes;
  if (!(source instanceof Element) || others.length) {
    throw new Error(`createElementFromHTML() - invalid html provided: ${html}`);
  }
  const element = document.createElement(source.tagName);
  for (const { name, value } of source.attributes) element.setAttribute(name, value);
  element.innerHTML = source.innerHTML;
  return element;
}
