// Stands in for the card operator's script that draws the card's fields in a frame of its own.
{
  const { origin } = new URL(document.currentScript.src);

  window.Przelewy24CardTokenization = class {
    constructor(_merchantId, session, signature) {
      this.credentials = { session, signature };
    }

    render(_what, selector, { labels }) {
      this.frame = document.createElement('iframe');
      this.frame.title = 'Dane karty';
      this.frame.src = `${origin}/payment/card/frame?${new URLSearchParams(labels)}`;
      this.frame.style.cssText = 'display:block;width:100%;height:0;border:0;transition:height .15s';
      this.frame.addEventListener('load', () => requestAnimationFrame(() => (this.frame.style.height = '168px')));
      document.querySelector(selector).replaceChildren(this.frame);
    }

    tokenize(tokenization) {
      this.frame.contentWindow.postMessage({ tokenization, ...this.credentials }, origin);
    }
  };
}
