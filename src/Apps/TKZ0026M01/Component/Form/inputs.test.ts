/*
 * Mounts the address and phone inputs with mocked look-ups, and checks what they hand to the
 * application's select or report through their callbacks. show() plays the parent form: what an
 * input emits goes back in as its modelValue, so a value that the input picks by itself can be
 * read from props or select(). The look-ups answer through promises, so tests let them finish with
 * settled() before they look.
 */
import { h, nextTick, reactive, type App } from 'vue';
import { describe, expect, it, vi } from 'vitest';
import UIInput from '@/Core/UI/Component/UIInput.vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { MaskService } from '@/framework/masks/MaskService';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import { Common } from '@/services/common/identifiers';
import { PhoneService } from '@/services/common/lookups/PhoneService';
import CityInput from './CityInput.vue';
import CountrySelect from './CountrySelect.vue';
import NipInput from './NipInput.vue';
import PhonePrefixSelect from './PhonePrefixSelect.vue';
import PostCodeInput from './PostCodeInput.vue';

/**
 * A timer fires after the promise callbacks already queued, so mocks that answer at once have been
 * dealt with by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

/** Shows the inputs that the application's select gets. */
const PlainSelect = {
  props: ['modelValue', 'options', 'disabled', 'openSelectDrawer', 'hasSelectedOther'],
  render: () => null,
};

function show(component: unknown, props: Record<string, unknown>, bind: (container: Container) => void) {
  const select: { props?: Record<string, unknown> } = {};
  // Reactive, so that a test can change a prop after mounting and the input is drawn again. The
  // caller's props are spread last and may replace onInput.
  const given: Record<string, unknown> = reactive({
    onInput: (value: unknown) => (given.modelValue = value),
    ...props,
  });
  const mounted = mountComponent(component, {
    props: given,
    bind: (container) => {
      container.bindMock(Korvo.Logger, { warn: vi.fn() });
      container.bindMock(Korvo.TranslationService, { translate: (key) => key });
      container.bind(Korvo.MaskService, MaskService);
      bind(container);
    },
    install: (app: App) => {
      app.component('UIInput', UIInput);
      app.component('UISelect', {
        ...PlainSelect,
        // $props stays current after later renders, so it is enough to keep it once. It holds only
        // what PlainSelect declares; any other attribute would be missing from select().
        created(this: { $props: Record<string, unknown> }) {
          select.props = this.$props;
        },
      });
    },
  });
  // Undefined until a UISelect has been created, so select() is of use only for components that
  // draw one.
  return { ...mounted, select: () => select.props! };
}

describe('CityInput', () => {
  // One place, several and none: the three answers that CityInput has to tell apart. A postcode
  // that is not listed makes the mock reject.
  const cities: Record<string, string[]> = {
    '00-950': ['Warszawa'],
    '05-500': ['Piaseczno', 'Julianów'],
    '99-999': [],
  };
  const start = (props: object, load?: () => Promise<never>) =>
    show(CityInput, { modelValue: '', ...props }, (container) =>
      container.bindMock(Common.PostCodeRepository, {
        getCitiesByPostcode: load ?? (async (postcode) => cities[postcode].map((name) => ({ name }))),
      }),
    );

  // Only the named inputs of the select are compared. With 05-500 the value decides: Julianów is
  // in the list and stays, while Łódź is not, so it is emptied and the drawer opens. An empty list
  // disables the select, unless cityFetchDisabled turns it to typing.
  it.each([
    ['takes the only place', { postcode: '00-950' }, { modelValue: 'Warszawa', openSelectDrawer: false }],
    ['asks which of several', { postcode: '05-500' }, { modelValue: '', openSelectDrawer: true, disabled: false }],
    [
      'keeps a fitting place',
      { postcode: '05-500', modelValue: 'Julianów' },
      { modelValue: 'Julianów', openSelectDrawer: false },
    ],
    ['drops a place elsewhere', { postcode: '05-500', modelValue: 'Łódź' }, { modelValue: '', openSelectDrawer: true }],
    ['waits quietly', { postcode: '05-500', allowOpenDrawer: false }, { openSelectDrawer: false }],
    ['has nothing to choose', { postcode: '99-999', modelValue: 'Łódź' }, { modelValue: '', disabled: true }],
    ['is typed abroad', { postcode: '99-999', cityFetchDisabled: true }, { disabled: false, hasSelectedOther: true }],
  ])('%s', async (_what, props, expected) => {
    const { select } = start(props);
    await settled();
    expect(select()).toMatchObject(expected);
  });

  it.each([
    ['fails', () => Promise.reject(new Error('offline'))],
    ['takes too long', () => new Promise<never>(() => undefined)],
  ])('is typed when the look-up %s', async (_what, load) => {
    // Must come before mounting, so that a time limit set by the input runs on the fake clock. The
    // promise that never settles can then be outwaited at once.
    vi.useFakeTimers();
    const { select } = start({ postcode: '00-950' }, load);
    await vi.runAllTimersAsync();
    // Restored before the assertion, so that a failing one does not leave the later tests with a
    // fake clock.
    vi.useRealTimers();
    expect(select()).toMatchObject({ disabled: false, hasSelectedOther: true });
  });

  it('is asked once by a postcode field that knows it, also when the form hands the postcode over as well', async () => {
    const load = vi.fn(async () => [{ name: 'Warszawa' }]);
    // The field starts as null and is filled by the ref below once CityInput is mounted; being
    // reactive, it then reaches PostCodeInput as cityRef.
    const address = reactive({ postcode: null as string | null, city: null as string | null, field: null as unknown });
    const Address = () => [
      h(PostCodeInput as never, {
        modelValue: address.postcode,
        cityRef: address.field,
        onInput: (text: string) => (address.postcode = text),
      }),
      h(CityInput as never, {
        ref: (field) => (address.field = field),
        modelValue: address.city,
        postcode: address.postcode,
        onInput: (text: string) => (address.city = text),
      }),
    ];
    // show() passes an onInput that Address does not declare, and with two root nodes Vue could
    // not tell which should inherit it.
    const { find } = show({ render: Address, inheritAttrs: false }, {}, (container) =>
      container.bindMock(Common.PostCodeRepository, { getCitiesByPostcode: load }),
    );
    await settled();
    // Sets the value before the event, as typing does, since a listener reads it from the element.
    Object.assign(find('input'), { value: '00-950' }).dispatchEvent(new Event('input'));
    await settled();
    // The postcode can reach CityInput through cityRef and through its own prop; the two together
    // may cost one request only.
    expect([address.city, load.mock.calls.length]).toEqual(['Warszawa', 1]);
  });

  it('leaves whoever types in another field by now alone', async () => {
    const { element, select } = start({ postcode: '05-500' });
    element.append(document.createElement('input'));
    // Takes the focus while the look-up is still under way. The same postcode opened the drawer
    // above, where no other field had the focus.
    element.querySelector('input')!.focus();
    await settled();
    expect(select()).toMatchObject({ openSelectDrawer: false, disabled: false });
  });
});

describe('PhonePrefixSelect', () => {
  // The expected rule is built from this record: lengths 10 and 11 become min:10 and max:11, and
  // the text '[1]' becomes the digit 1.
  const germany = { prefix: '+49', locale: 'de', start_numbers: '[1]', minimal_length: 10, maximum_length: 11 };
  const start = (getPrefixes: () => Promise<(typeof germany)[]>, modelValue = '+49') => {
    const onSetPhoneRule = vi.fn();
    const shown = show(PhonePrefixSelect, { modelValue, onSetPhoneRule }, (container) => {
      container.bind(Common.PhoneService, PhoneService);
      container.bindMock(Common.PhoneRepository, { getPrefixes });
    });
    return { ...shown, rules: () => onSetPhoneRule.mock.calls.map(([rule]) => rule as string) };
  };

  it('gives a saved foreign prefix its rules when they have loaded', async () => {
    const { rules, props } = start(async () => [germany]);
    await settled();
    // The plain numeric rule holds until the prefixes are there, so the order of the two calls
    // matters.
    expect(rules()).toEqual(['numeric', 'numeric|min:10|max:11|starts_with_specific_digits:1']);
    props.modelValue = '+48';
    await settled();
    expect(rules().at(-1)).toBe('phone');
  });

  it('takes the first prefix when there is none', async () => {
    const { props } = start(async () => [germany], '');
    await settled();
    // The look-up returns +49 alone, yet the choice falls on +48.
    expect(props.modelValue).toBe('+48');
  });

  it('lets any number pass when they cannot be loaded', async () => {
    const { rules, select } = start(() => Promise.reject(new Error('offline')));
    await settled();
    expect(rules()).toEqual(['numeric']);
    expect(select()).toMatchObject({ modelValue: '+49' });
  });
});

describe('CountrySelect', () => {
  const countriesData = [
    { name: 'Polska', iso_name: 'PL' },
    { name: 'Niemcy', iso_name: 'DE' },
  ];
  // A code is matched whatever its case, so de becomes DE. XX is replaced by PL because the list
  // lacks it, but without a list DE cannot be checked and is kept.
  it.each([
    ['a saved code in small letters', { modelValue: 'de' }, countriesData, 'DE'],
    ['nothing', { modelValue: '' }, null, 'PL'],
    ['a name', { modelValue: 'Niemcy', byISOName: false }, countriesData, 'Niemcy'],
    ['an unknown country', { modelValue: 'XX' }, countriesData, 'PL'],
    ['a country without the list of them', { modelValue: 'DE' }, null, 'DE'],
  ])('starts from %s', async (_what, props, data, country) => {
    const state = { isLoading: false, isError: false, countriesData: data } as CountriesService['state'];
    const { select } = show(CountrySelect, props, (container) =>
      container.bindMock(Common.CountriesService, { state, loadCountriesData: async () => undefined }),
    );
    await settled();
    expect(select().modelValue).toBe(country);
  });
});

it('NipInput looks a company up when its number is whole, and drops the answer when it has changed', async () => {
  const company = { name: 'Projekty', street: '', zip_code: '', city: '' };
  const loadGusData = vi.fn(async (nip: number) => {
    // Delays the answer past the next tick, which leaves enter() time to change the number while
    // the request is under way.
    await settled();
    return nip === 1234563218 ? company : null;
  });
  const [onLoaded, onError] = [vi.fn(), vi.fn()];
  const { props } = show(NipInput, { modelValue: '', loadExternalData: true, onLoaded, onError }, (container) =>
    container.bindMock(Common.GusService, { loadGusData }),
  );
  const enter = async (...numbers: string[]) => {
    for (const nip of numbers) {
      props.modelValue = nip;
      // Without a tick between them Vue would merge the changes, and the input would see the last
      // number only.
      await nextTick();
    }
    await settled();
  };
  await enter('123456321', '1234563218');
  await enter('1111111111');
  await enter('1234563218', '123456321');
  // The nine digits of 123456321 start no request, either before or after a whole number.
  expect(loadGusData.mock.calls).toEqual([[1234563218], [1111111111], [1234563218]]);
  // The third request finds the company too, but the number has been shortened by then, so
  // onLoaded stays at one call. The single onError belongs to 1111111111, for which the mock
  // returns null.
  expect(onLoaded.mock.calls).toEqual([[{ ...company, nip: '1234563218' }]]);
  expect(onError).toHaveBeenCalledOnce();
});

it.each([
  ['PostCodeInput', PostCodeInput],
  ['NipInput', NipInput],
  ['CountrySelect', CountrySelect],
])('%s is drawn for an address that has nothing yet', (_name, component) => {
  const draw = () =>
    show(component, { modelValue: null, country: null, preloaded: true, loadDataOnMount: true }, (container) => {
      container.bindMock(Common.GusService, {});
      container.bindMock(Common.CountriesService, { state: { countriesData: null } as CountriesService['state'] });
    });
  // Sees only errors thrown while mounting, not promises that are rejected later.
  expect(draw).not.toThrow();
});
