// Stands in for InPost's widget: the first tap binds the basket, the second orders and pays it.
{
  const { origin } = new URL(document.currentScript.src);
  let configuration;
  const buttons = () => document.querySelectorAll('inpost-izi-button');
  const widget = {
    refresh(given) {
      configuration = given;
      for (const button of buttons()) button.draw?.();
    },
  };

  async function press() {
    const key = configuration.basketBindingApiKey;
    if (!key)
      return widget.refresh({ ...configuration, basketBindingApiKey: await configuration.unboundWidgetClicked() });
    const answer = await fetch(`${origin}/payment/inpost/baskets/${key}/order`, { method: 'POST' });
    configuration.handleBasketEvent(answer.ok ? 'orderCreated' : 'basketProductChanged');
  }

  class InpostButton extends HTMLElement {
    connectedCallback() {
      this.draw();
    }

    draw() {
      const root = this.shadowRoot ?? this.attachShadow({ mode: 'open' });
      root.innerHTML = `<style>
        .button{display:flex;gap:8px;align-items:center;justify-content:center;width:100%;min-height:48px;border:0;border-radius:8px;background:#ffcd00;color:#1d1d1d;font:600 16px system-ui}
        .image-logo{display:grid;place-content:center;font-weight:800;white-space:nowrap}
      </style><div class="inpostpay-widget"><button class="button">
        ${configuration.basketBindingApiKey ? 'Zamów i zapłać z' : 'Kup z'} <span class="image-logo">InPost Pay</span><span class="product-count"></span>
      </button></div>`;
      root.querySelector('button').addEventListener('click', press);
    }
  }

  window.InPostPayWidget = {
    init(given) {
      widget.refresh(given);
      if (!customElements.get('inpost-izi-button')) customElements.define('inpost-izi-button', InpostButton);
      return widget;
    },
  };
}
