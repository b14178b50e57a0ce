/*
 * Renders the HTML pages that stand in for a bank, an operator or a lender. The first page shows
 * the amount and two buttons; pressing one posts the decision under the transaction's token, and
 * the browser moves to the address in the answer. The result page then tells the window that
 * opened it where it has arrived. Both pages share one frame with its styles.
 */
import { methodOf, paymentOfOrder } from '../model/orders/orders';
import { paymentBankOf } from '../model/payment/paymentMethods';
import type { Grosze, Transaction, World } from '../world';

const STYLE = `:root{color-scheme:light dark}body{max-width:22rem;margin:2rem auto;padding:0 1rem;font:16px/1.5 system-ui,sans-serif}
  h1{font-size:1.3rem}strong{display:block;font-size:2rem}small{opacity:.75}
  button{display:block;width:100%;margin:.75rem 0;padding:.9rem;border:1px solid #777;border-radius:.5rem;font:inherit;font-weight:600}
  button[value=pay]{border:0;background:#0d6b4f;color:#fff}`;

/**
 * The button's value, pay or refuse, is the decision. The script looks for the buttons as soon as
 * it runs, so it must come after them in the page.
 */
const SCRIPT = `for (const button of document.querySelectorAll('button')) button.onclick = async () => {
  const answer = await fetch(button.dataset.to, { method: 'POST', body: JSON.stringify({ decision: button.value }) });
  location.href = (await answer.json()).url;
}`;

/**
 * Tells the app's browser where it has arrived, as a web view would by itself. A page that is about to be left
 * can't: its message may arrive without a sender.
 */
const ARRIVAL = `window.opener?.postMessage({ type: 'url-change', url: location.href }, '*')`;

/** By kind of payment: who asks, and what agreeing is called. */
const WORDS: Record<string, [title: string, action: string]> = {
  card: ['Potwierdzenie płatności kartą', 'Zapłać'],
  paypo: ['PayPo: zapłać za 30 dni', 'Potwierdź zakup'],
  instalments: ['Wniosek o raty', 'Podpisz umowę'],
  leasing: ['Wniosek o leasing', 'Podpisz umowę'],
};

/** "1 249,00 zł" */
export function zloty(amount: Grosze): string {
  // For 124900 the fixed form "1249.00" splits into "1249" and "00". A no-break space goes in
  // front of each full group of three digits, giving "1 249", and \B keeps one from landing before
  // the first digit, as in 100 000.
  const [whole, rest] = (amount / 100).toFixed(2).split('.');
  return `${whole.replace(/\B(?=(\d{3})+$)/g, '\u00A0')},${rest} zł`;
}

/** The page of a bank, an operator or a lender. */
export function bankPage(world: World, transaction: Transaction): string {
  const order = world.orders[transaction.order];
  // The method is the transaction's own, while the bank is looked up through the payment of its
  // order.
  const method = methodOf(transaction);
  const bank = paymentBankOf(paymentOfOrder(world, order).bank);
  // Kinds without words of their own take the bank's name as the title, or the method's name when
  // no bank was chosen.
  const [title, action] = WORDS[method.kind] ?? [bank?.name ?? method.name, 'Zapłać'];
  const to = `data-to="/_sandbox/bank_mobile/${transaction.token}"`;
  return page(
    title,
    `<p>Quendrix, zamówienie ${order.number}</p><strong>${zloty(transaction.amount)}</strong><p>${transaction.note ?? ''}</p>
    <button value="pay" ${to}>${action}</button><button value="refuse" ${to}>Odrzuć</button><script>${SCRIPT}</script>`,
  );
}

export function resultPage(isPaid: boolean): string {
  return page(
    isPaid ? 'Płatność przyjęta' : 'Płatność odrzucona',
    `<p>Możesz wrócić do aplikacji.</p><script>${ARRIVAL}</script>`,
  );
}

function page(title: string, body: string): string {
  return `<!doctype html><html lang="pl"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
    <title>${title}</title><style>${STYLE}</style><main><h1>${title}</h1>${body}
    <small>To strona piaskownicy. Żadne pieniądze nie zmieniają tu właściciela.</small></main></html>`;
}
