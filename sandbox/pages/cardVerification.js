// Stands in for the card operator's verification. It is served with the `transaction` that it verifies.
/* global transaction */
const { origin } = new URL(document.currentScript.src);
let options;

async function decide(decision) {
  document.getElementById(options.P24TargetElementId)?.replaceChildren();
  const request = { method: 'POST', body: JSON.stringify({ decision }) };
  const { is_paid } = await (await fetch(`${origin}/_sandbox/bank_mobile/${transaction.token}`, request)).json();
  if (is_paid) options.P24ScriptSuccessfulEndsEventCallback();
  else options.P24ScriptFailedEventCallback();
}

function ask() {
  const box = document.createElement('div');
  box.style.cssText =
    'display:grid;gap:12px;padding:16px;border:1px solid #888;border-radius:8px;background:#fff;color:#333';
  box.innerHTML = `<b>Twój bank prosi o potwierdzenie</b><span>Quendrix, ${transaction.amount}</span>
    <button type="button" value="pay">Potwierdź</button><button type="button" value="refuse">Odrzuć</button>`;
  for (const button of box.querySelectorAll('button')) {
    button.style.cssText = 'height:44px;border:1px solid #888;border-radius:4px;background:#eee';
    button.addEventListener('click', () => decide(button.value));
  }
  document.getElementById(options.P24TargetElementId).replaceChildren(box);
}

window.Przelewy24CardWhileLabelHandler = {
  config: (given) => (options = given),
  main() {
    options.P24CardWhiteLabelStartEventCallback();
    if (transaction.asks) {
      ask();
      options.P24NeedInteractionEventCallback();
    } else {
      options.P24DontNeedInteractionEventCallback();
      void decide('pay');
    }
  },
};
document.dispatchEvent(new Event('Przelewy24CardWhileLabelHandlerReady'));
