// Stands in for the recommendation service's script: it remembers what the visitor does and fills the app's zones.
{
  const service = new URL('zones', document.currentScript.src);
  const memory = { viewed: [], cart: [], bought: [], ...JSON.parse(localStorage.getItem('snr-memory')) };
  const tag = (property) => document.querySelector(`meta[property="${property}"]`)?.content ?? '';
  const setUuid = (uuid) => (document.cookie = `_snrs_uuid=${uuid}; Path=/; Max-Age=31536000`);
  let identity = '';
  let visit;

  const remember = () => {
    const product = tag('product:retailer_part_no');
    if (product) memory.viewed = [...new Set([product, ...memory.viewed])].slice(0, 20);
    if (document.body.dataset.pagecategory === 'Cart') memory.cart = tag('product:skuskoszyk').split(',');
    if (visit.location.endsWith('/confirmation')) memory.bought = [...new Set([...memory.cart, ...memory.bought])];
    localStorage.setItem('snr-memory', JSON.stringify(memory));
  };

  /** The app keeps its cart where campaigns read it. Each product without a service is offered its first. */
  const promotedServices = () => {
    const { cartItems = [] } = JSON.parse(localStorage.getItem('cartForSynerise')) ?? {};
    const skuData = cartItems.flatMap(({ productId, name, servicesV2 }) => {
      const services = servicesV2.filter(({ type }) => !['simple_standalone', 'included_in_product'].includes(type));
      if (services.length === 0 || services.some(({ checked }) => checked)) return [];
      const [{ id: offerId, name: serviceHeaderText, price_gross: price }] = services;
      return { productId, name, services: [{ offerId, serviceHeaderText, price }] };
    });
    if (skuData.length === 0) return null;
    const html1 =
      '<h2>Możemy Cię wyręczyć</h2><p>Do produktów w Twoim koszyku mamy usługi, które oszczędzą Ci czas.</p>';
    return {
      skuData,
      html1,
      header1: 'Usługi do Twojego zamówienia',
      html2: '<p>Zapłacisz za nie razem z zamówieniem.</p>',
    };
  };

  const fill = async (page) => {
    const body = JSON.stringify({ ...memory, ...page });
    const answer = await fetch(service, { method: 'POST', body }).catch(() => null);
    for (const { name, id, calls } of answer?.ok ? await answer.json() : []) {
      const zone = window.Korvo.zone(name, id).setAnalytics({ list: name, mobilelist: `App ${name}` });
      for (const [operation, value] of Object.entries(calls)) zone[operation](value);
    }
  };

  const alerted = new Set();
  const suggestAccessories = async (erpIds) => {
    const fresh = erpIds.filter((erpId) => !alerted.has(erpId) && alerted.add(erpId));
    if (fresh.length > 0) await fill({ location: 'cart-lines', cart: fresh });
  };

  window.SyneriseTC = { sendFormData: (type, data) => window.SR.sent.push({ type, ...data }) };
  window.SR = {
    /** All that the app has told it, for whoever looks. */
    sent: [],
    init() {
      if (!document.cookie.includes('_snrs_uuid=')) setUuid(crypto.randomUUID?.() ?? 'visitor');
      if (!document.cookie.includes('_snrs_cid='))
        document.cookie = `_snrs_cid=${crypto.getRandomValues(new Uint32Array(1))[0] + 1}; Path=/; Max-Age=31536000`;
      window.Korvo.addEventListener('Cart:AddItem', ({ offer }) => {
        const index = offer.system_attributes?.find(({ original_name: name }) => name === 'erp_id');
        void suggestAccessories(index?.values ?? []);
      });
    },
    client: {
      setUuid,
      getIdentityHash: () => identity,
      hashIdentity: (email) => btoa(encodeURIComponent(email)),
      setUuidAndIdentityHash(hash, uuid) {
        identity = hash;
        setUuid(uuid);
      },
      setAccessToken: (token) => localStorage.setItem('snr-token', token),
      clearAccessToken: () => localStorage.removeItem('snr-token'),
    },
    event: {
      pageVisit(page) {
        visit = page;
        window.SR.sent.push({ type: 'page.visit', ...page });
        remember();
      },
      trackCustomEvent: (type, parameters) => window.SR.sent.push({ type, ...parameters }),
    },
    dynamicContent: {
      get() {
        const { pagecategory: kind } = document.body.dataset;
        void fill({ location: visit.location, kind, product: tag('product:retailer_part_no') });
        if (kind !== 'Cart') return;
        void suggestAccessories(memory.cart);
        window.Korvo.zone('Cart:Drawer').addDrawer(promotedServices);
      },
    },
  };
}
