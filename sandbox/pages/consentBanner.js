// Stands in for the consent vendor's banner: its globals, its window events and the elements that the app knows.
{
  const GROUPS = {
    QX001: ['Rekomendacje', 'Ostatnio oglądane i produkty dobrane dla Ciebie.'],
    QX002: ['Wygoda', 'Zapamiętanie Twoich ustawień.'],
    QX003: ['Statystyki', 'Pomagają nam ulepszać aplikację.'],
    QX004: ['Reklamy', 'Dopasowanie reklam poza sklepem.'],
  };
  const POLICY = '<a href="/polityka-cookies">polityce cookies</a>';
  const STYLE = `
    #onetrust-consent-sdk{color:var(--color-text);font:var(--text-sm)/1.45 var(--font-family)}
    #onetrust-consent-sdk>div{position:fixed;inset:auto 0 0;z-index:2147483645;max-height:100%;overflow:auto;box-sizing:border-box;padding:20px 16px calc(16px + var(--safe-bottom));border-radius:20px 20px 0 0;background:var(--color-surface-raised);box-shadow:0 0 0 100vmax var(--color-overlay);transition:visibility .2s,opacity .2s}
    #onetrust-consent-sdk>div>:not(:first-child){margin-top:10px}
    #onetrust-consent-sdk>.ot-hide{visibility:hidden;opacity:0}
    #onetrust-consent-sdk a{color:var(--color-brand);text-decoration:underline}
    #onetrust-consent-sdk button,#ot-sdk-btn{min-height:48px;padding:0 20px;border:0;border-radius:12px;background:var(--color-brand-soft);color:var(--color-on-brand-soft);font:680 1rem var(--font-family)}
    #onetrust-consent-sdk button{display:block;width:100%}
    #onetrust-consent-sdk .main{background:var(--color-brand);color:var(--color-on-brand)}
    #onetrust-consent-sdk label{display:flex;align-items:center;gap:12px;min-height:48px}
    #onetrust-consent-sdk input{flex:none;width:24px;height:24px;accent-color:var(--color-brand)}`;

  const readCookie = (name) => document.cookie.match(`(?:^|; )${name}=([^;]*)`)?.[1];
  const setCookie = (name, value, seconds) => (document.cookie = `${name}=${value}; Path=/; Max-Age=${seconds}`);
  // A browser that a test drives has refused everything, unless its journey says otherwise.
  const stored = readCookie('OptanonConsent') ?? (navigator.webdriver ? '' : 'undecided');
  const isDecided = stored !== 'undecided';
  let accepted = isDecided ? stored.split('.').filter(Boolean) : [];
  const listeners = [];

  const root = Object.assign(document.createElement('div'), { id: 'onetrust-consent-sdk' });
  const choices = Object.entries(GROUPS).map(
    ([id, [name, use]]) => `<label><input type="checkbox" value="${id}"><span><b>${name}</b><br>${use}</span></label>`,
  );
  root.innerHTML = `<style>${STYLE}</style>
    <div id="onetrust-banner-sdk" role="dialog" aria-label="Pliki cookies" class="${isDecided ? 'ot-hide' : ''}">
      <h2>Ty decydujesz o cookies</h2>
      <p id="onetrust-policy-text">Używamy ich, żeby polecać Ci produkty i ulepszać sklep. Możesz zawsze wycofać zgodę, np. zmieniając ustawienia cookies, usuwając je lub zmieniając ustawienia przeglądarki. Więcej w ${POLICY}.</p>
      <button class="main" data-does="accept">Akceptuję wszystkie</button>
      <button data-does="refuse">Odrzucam wszystkie</button>
      <button data-does="choose">Chcę wybrać</button>
    </div>
    <div id="onetrust-pc-sdk" role="dialog" aria-label="Ustawienia cookies" class="ot-hide">
      <h2>Ustawienia cookies</h2>
      <p id="ot-pc-desc">Wybierz, na co się zgadzasz. Szczegóły znajdziesz w ${POLICY}.</p>
      ${choices.join('')}
      <button class="main" data-does="save">Zapisz wybór</button>
    </div>`;
  const [banner, preferences] = root.querySelectorAll('[role=dialog]');
  const boxes = [...root.querySelectorAll('input')];

  const announce = () => {
    for (const box of boxes) box.checked = accepted.includes(box.value);
    window.OnetrustActiveGroups = `,${accepted.join()},`;
    window.dispatchEvent(new CustomEvent('OneTrustGroupsUpdated', { detail: accepted }));
    window.OptanonWrapper?.();
  };
  const decide = (groups) => {
    accepted = groups;
    setCookie('OptanonConsent', groups.join('.'), 31_536_000);
    setCookie('OptanonAlertBoxClosed', '1', 31_536_000);
    if (!groups.includes('QX001')) setCookie('_snrs_uuid', '', -1);
    preferences.removeAttribute('style');
    for (const dialog of [banner, preferences]) dialog.classList.add('ot-hide');
    announce();
    for (const listener of listeners) listener();
  };
  const actions = {
    accept: () => decide(Object.keys(GROUPS)),
    refuse: () => decide([]),
    save: () => decide(boxes.filter(({ checked }) => checked).map(({ value }) => value)),
    choose() {
      banner.classList.add('ot-hide');
      preferences.classList.remove('ot-hide');
    },
  };
  document.addEventListener('click', ({ target }) => {
    if (target.closest('#ot-sdk-btn')) actions.choose();
    else if (root.contains(target)) actions[target.dataset.does]?.();
  });

  window.OneTrust = { OnConsentChanged: (listener) => listeners.push(listener) };
  document.body.append(root);
  announce();
}
