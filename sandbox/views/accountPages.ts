import { escapeHtml } from '../model/text';
import type { Customer } from '../world';

function page(title: string, body: string): string {
  return `<!doctype html><html lang="pl"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${escapeHtml(title)}</title>
<style>
  :root { color-scheme: light dark; font: 16px/1.45 system-ui, sans-serif; }
  main { max-width: 26rem; margin: 2rem auto; padding: 0 1rem; }
  button { display: block; width: 100%; margin-top: .5rem; padding: .8rem 1rem; font: inherit; text-align: left; }
</style>
<main><h1>${escapeHtml(title)}</h1>${body}</main></html>`;
}

export function notePage(title: string, text: string): string {
  return page(title, `<p>${escapeHtml(text)}</p>`);
}

/** Stands for another service's sign-in. The token that it hands to its opener is the chosen address. */
export function signInPage(provider: string, customers: Customer[]): string {
  const buttons = customers.map(({ email }) => `<button value="${escapeHtml(email)}">${escapeHtml(email)}</button>`);
  return page(
    `Zaloguj się przez ${provider}`,
    `<p>Wybierz konto, którym wejdziesz do sklepu.</p>${buttons.join('')}
<script>
  addEventListener('click', ({ target: { value } }) => {
    if (value) opener.postMessage({ credential: { accessToken: value, authorizationCode: value } }, location.origin);
  });
</script>`,
  );
}
