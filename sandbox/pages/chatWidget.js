// Stands in for the chat vendor's script: a window with somebody who always has the same answer.
{
  const listeners = [];
  const host = document.createElement('div');
  host.attachShadow({ mode: 'open' }).innerHTML = `<style>
    section{position:fixed;inset:auto 8px 8px;z-index:100000;display:grid;gap:12px;max-width:24rem;margin-left:auto;padding:16px;border-radius:16px;background:#fff;color:#111;font:16px/1.5 system-ui,sans-serif;box-shadow:0 4px 24px #0006}
    h2,p{margin:0}h2{font-size:18px}
    input{min-height:44px;padding:0 12px;border:1px solid #777;border-radius:8px;background:none;color:inherit;font:inherit}
    button{min-height:44px;border:1px solid #777;border-radius:22px;background:none;color:inherit;font:inherit}
  </style><section role="dialog" aria-label="Czat"><h2>Czat</h2><p>Dzień dobry, w czym mogę pomóc?</p><input aria-label="Twoja wiadomość"><button>Zakończ czat</button></section>`;
  const widget = {
    open: () => document.body.append(host),
    close: () => host.remove(),
    events: { addListener: (name, listener) => listeners.push({ name, listener }) },
  };
  host.shadowRoot.querySelector('button').addEventListener('click', () => {
    widget.close();
    for (const { name, listener } of listeners) if (name === 'close') listener();
    postMessage({ type: 'IW_MAIN_CLOSE_DONE' }, location.origin);
  });
  window.inteliwiseAPI = { widgets: { default: widget } };
  document.dispatchEvent(new CustomEvent('inteliwiseWidgetReady', { detail: { widget } }));
}
