import { Capacitor } from '@capacitor/core';

/**
 * A browser that translates the page puts a `<font>` in the place of each text, and Vue goes on writing into the text
 * that is gone: "Kupuję i płacę" would name the sum of before. So a text that is written to comes back, and the browser
 * translates it anew. Only where that may happen, so that nobody else pays for the watching: a phone's web view has no
 * translator.
 */
export function keepTranslatedTexts(): void {
  if (Capacitor.isNativePlatform() || navigator.language.startsWith('pl')) return;
  const translations = new WeakMap<Node, ChildNode>();

  new MutationObserver((records) => {
    /** By their parents, in the order of the page. */
    const gone = new Map<Node, Node[]>();
    const come = new Map<Node, ChildNode[]>();
    for (const { target, removedNodes, addedNodes } of records) {
      const texts = [...removedNodes].filter(({ nodeType }) => nodeType === Node.TEXT_NODE);
      const fonts = [...addedNodes].filter(({ nodeName }) => nodeName === 'FONT') as ChildNode[];
      if (texts.length > 0) gone.set(target, [...(gone.get(target) ?? []), ...texts]);
      if (fonts.length > 0) come.set(target, [...(come.get(target) ?? []), ...fonts]);
    }
    for (const [parent, fonts] of come) {
      gone.get(parent)?.forEach((text, index) => fonts[index] && translations.set(text, fonts[index]));
    }
  }).observe(document.body, { childList: true, subtree: true });

  const { get, set } = Object.getOwnPropertyDescriptor(Node.prototype, 'nodeValue')!;
  Object.defineProperty(Text.prototype, 'nodeValue', {
    configurable: true,
    get,
    set(this: Text, value: string) {
      if (!this.isConnected) translations.get(this)?.replaceWith(this);
      set!.call(this, value);
    },
  });
}
