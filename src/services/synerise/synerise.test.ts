import { afterEach, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Analytics } from '@/services/analytics/identifiers';
import { AppTrackingTransparencyStatusEvent, OneTrustFailedEvent } from '@/services/cookies/events';
import { Cookies } from '@/services/cookies/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { CustomerProfile } from '@/services/customer/records';
import { DynamicFormSendEvent } from '@/services/forms/events';
import { CustomerRegisteredEvent } from '@/services/login/events';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { VirtualPageViewContext } from '@/services/navigation/VirtualPageViewContext';
import { PushNotificationUnregisterEvent } from '@/services/notifications/events';
import { PrecartOpenEvent } from '@/services/precart/events';
import { Synerise } from './identifiers';

afterEach(() => {
  // A cookie is removed only under the path it was set with, hence `Path=/` here as in the test
  // that sets one.
  for (const name of ['OneTrustUserConsents', 'OptanonAlertBoxClosed', 'trackingRefused'])
    document.cookie = `${name}=; Path=/; Max-Age=-1`;
  document.body.replaceChildren();
  vi.unstubAllGlobals();
});

/** With a banner and a script that are on the page already. */
async function start(customer?: string) {
  const shop = await startShop({ chunks: ['SyneriseCommon'], customer });
  // One object serves as `SR.event` and as `SyneriseTC`, so a test finds the calls to either in
  // the same place.
  const script = { pageVisit: vi.fn(), trackCustomEvent: vi.fn(), sendFormData: vi.fn(), init: vi.fn() };
  const client = { setUuid: vi.fn(), getIdentityHash: () => '', hashIdentity: () => 'hash', setAccessToken: vi.fn() };
  vi.stubGlobal('SR', { init: script.init, event: script, client, dynamicContent: { get: vi.fn() } });
  vi.stubGlobal('SyneriseTC', script);
  // `loadTrackingScript` looks only for an element with this id. Finding the div, it loads nothing
  // and goes straight on to `SR.init`; without it, `append` would replace the stubbed `SR` with a
  // bare queue.
  document.body.append(Object.assign(document.createElement('div'), { id: 'synerise_script' }));

  // Assigned only when the service registers its callback, so `initializeOnConsentChanged` has to
  // run before the first `agreeTo`.
  let onChange!: () => void;
  vi.stubGlobal('OneTrust', { OnConsentChanged: (callback: () => void) => (onChange = callback) });
  const oneTrust = shop.container.get(Cookies.OneTrustService);
  oneTrust.initializeOnConsentChanged();
  const agreeTo = async (groups: string) => {
    // The groups must be in place before the callback runs, as the banner's callback is given no
    // arguments here.
    vi.stubGlobal('OnetrustActiveGroups', groups);
    onChange();
    await shop.container.get(Synerise.SyneriseSendEventController).waitForSyneriseSDK();
  };
  const view = (viewName: string, context?: VirtualPageViewContext) =>
    shop.events.trigger(VirtualPageViewEvent, { viewName, viewParams: {}, context });
  return { ...shop, script, oneTrust, agreeTo, view };
}

it('tells the script only of the screen in front when it comes, and of none after the consent is withdrawn', async () => {
  const { script, oneTrust, agreeTo, view, events } = await start();
  await view('Search:Index');
  await view('Cart:Index');
  // Without QX001 the script isn't even initialised, though two screens have been shown by now.
  await agreeTo(',QX003,');
  expect(script.init).not.toHaveBeenCalled();

  await agreeTo(',QX001,QX003,');
  // The whole list of calls is compared: the cart, in front when the consent came, is told, and
  // the search screen before it is not.
  await vi.waitFor(() => expect(script.pageVisit.mock.calls).toMatchObject([[{ location: '/mobile/cart/index' }]]));
  const heard = vi.fn();
  window.Korvo!.addEventListener('Precart:Open', heard);
  await agreeTo(',QX003,');
  await view('Home:Index');
  await events.trigger(PrecartOpenEvent);
  expect(heard).not.toHaveBeenCalled();
  // The commas at both ends yield no empty groups.
  expect(oneTrust.getActiveGroups()).toEqual(['QX003']);
  expect(script.pageVisit).toHaveBeenCalledOnce();

  await agreeTo(',QX001,');
  // The listener outlives the withdrawal, and a single call shows that the event held back
  // meanwhile isn't delivered late.
  await events.trigger(PrecartOpenEvent);
  expect(heard).toHaveBeenCalledOnce();
});

it('describes each screen by its own tags only, also to scripts that come later', async () => {
  const { view } = await start();
  // Takes the last tag of that name, or undefined when there is none.
  const tag = (property: string) =>
    [...document.querySelectorAll<HTMLMetaElement>(`meta[property="${property}"]`)].at(-1);
  const context = new VirtualPageViewContext();
  context.setAdditionalData({ offer: { link: '/pralki/a', categories: [{ name: 'Pralki' }, { name: 'AGD' }] } });
  context.setAdditionalParams({ 'product:brand': 'Zimora', 'og:image': 'https://shop.example/a.png' });
  await view('Product:Show', context);
  const heard = vi.fn();
  // Nothing is awaited between this and the check: a listener that comes after the screen is told
  // of it at once, while it is being added.
  window.Korvo!.addEventListener('Korvo:PageVisited', heard);
  expect(heard.mock.calls).toMatchObject([
    [{ url: expect.stringContaining('/mobile/pralki/a'), category: 'AGD > Pralki' }],
  ]);
  expect([tag('product:brand')?.content, document.body.dataset.pagecategory]).toEqual(['Zimora', 'KP']);

  await view('Home:Index');
  // The two are reset differently: the brand's tag is gone, while the image's tag stays with empty
  // content.
  expect([tag('product:brand'), tag('og:image:secure_url')?.content]).toEqual([undefined, '']);
  expect(heard).toHaveBeenCalledOnce();
});

it('sends who logs in and registers, logs no e-mail address and keeps none after a logout', async () => {
  // A browser has no part in the phone, and says so.
  vi.spyOn(console, 'warn').mockReturnValue();
  const { script, agreeTo, events, logged } = await start('anna@example.test');
  await agreeTo('QX001');
  await vi.waitFor(
    () => expect(script.sendFormData).toHaveBeenCalledWith('login', { email: 'anna@example.test' }),
    10_000,
  );
  const customer = { email: 'nowa@example.test', firstName: 'Ewa', lastName: 'Nowa' };
  // Consents are flattened into the record, so `{ 7: true }` is sent as `consent_7: true`.
  await events.trigger(CustomerRegisteredEvent, { ...customer, consents: { 7: true } });
  await events.trigger(PushNotificationUnregisterEvent);

  expect(script.sendFormData).toHaveBeenCalledWith('register', { ...customer, consent_7: true });
  expect(script.sendFormData).toHaveBeenCalledWith('client.updateData', { receive_push_messages: 'false' });
  // The registration brings a second address after the login, and exactly these two events are
  // expected, in this order.
  expect(script.trackCustomEvent.mock.calls.map(([, { userType }]) => userType)).toEqual([
    'previousUser',
    'switchToUser',
  ]);
  // Looks for the domain that both addresses share, so one check covers the login and the
  // registration.
  expect(JSON.stringify([logged.warn.mock.calls, logged.error.mock.calls])).not.toContain('@example.test');
  const storedEmail = () => localStorage.getItem('syneriseEmail');
  expect(storedEmail()).toContain('nowa@example.test');
  await events.trigger(CustomerLeftEvent);
  expect(storedEmail()).toBeNull();
});

it('takes nobody for a customer who left before they were identified', async () => {
  const { container, script, agreeTo, events } = await start();
  await agreeTo('QX001');
  const profile = { email: 'anna@example.test' } as CustomerProfile;
  // Deliberately not awaited yet: the customer has to leave while the sending is still under way.
  const sending = container.get(Synerise.SyneriseSendEventController).sendLoginEvent({ profile });
  await events.trigger(CustomerLeftEvent);
  await sending;
  expect(script.sendFormData).not.toHaveBeenCalled();
});

it('reports a complaint form by the names that the service knows', async () => {
  const { script, agreeTo, events } = await start();
  await agreeTo('QX001');
  // Number-like keys are listed in ascending order, so the fields come as 32, 63, 69, 73, 1121.
  // The address must still read street 73, house 1121, flat 69: "Długa 5/2".
  const formDump = { 73: ['Długa'], 1121: ['5'], 69: ['2'], 63: ['n'], 32: ['00-001'] };
  const formFields = Object.keys(formDump).map((name) => ({ name, options: { n: 'Naprawa' } }));
  await events.trigger(DynamicFormSendEvent, { name: 'complaint', data: { id: 1, formFields, formDump } });
  // The same data under another form name must add no second call.
  await events.trigger(DynamicFormSendEvent, { name: 'other', data: { id: 1, formFields, formDump } });

  const record = { formType: 'complaint-91', address: 'Długa 5/2', zipCode: '00-001', rodzajZgloszenia: 'n (Naprawa)' };
  expect(script.trackCustomEvent.mock.calls).toMatchObject([['form.send', record, 'complaint form']]);
});

it('keeps to the least when the phone forbids tracking, and waits for no banner that failed', async () => {
  const { container, events, oneTrust } = await start();
  const setConsent = vi.spyOn(container.get(Analytics.FirebaseAnalyticsService), 'setConsent');
  vi.stubGlobal('OnetrustActiveGroups', 'QX001,QX004');
  await events.trigger(AppTrackingTransparencyStatusEvent, { status: 'denied' });
  // Of QX001 and QX004 only the first survives the refusal.
  expect(oneTrust.getActiveGroups()).toEqual(['QX001']);
  expect(setConsent.mock.calls[0][0].map(({ status }) => status)).toEqual(Array(4).fill('DENIED'));

  // Each start tells of the same answer, which takes back nothing that was allowed since.
  const allow = () => void (document.cookie = 'OneTrustUserConsents=QX001,QX003; Path=/');
  allow();
  await events.trigger(AppTrackingTransparencyStatusEvent, { status: 'denied' });
  expect(oneTrust.getActiveGroups()).toEqual(['QX001', 'QX003']);
  // Unlike a repeated "denied", one that follows "authorized" is a new answer, and takes QX003
  // away again.
  for (const status of ['authorized', 'denied']) await events.trigger(AppTrackingTransparencyStatusEvent, { status });
  expect(oneTrust.getActiveGroups()).toEqual(['QX001']);

  // Taken before the failure is announced, so that it is a pending wait which the event has to
  // end.
  const ready = oneTrust.waitUntilReady();
  await events.trigger(OneTrustFailedEvent);
  await expect(ready).resolves.toBeUndefined();
});
