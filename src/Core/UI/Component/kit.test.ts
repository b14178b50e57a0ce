import { h, nextTick } from 'vue';
import { describe, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Common } from '@/services/common/identifiers';
import { PriceService } from '@/services/common/settings/PriceService';
import { Navigation } from '@/services/navigation/identifiers';
import { mountComponent } from '../testing/mountComponent';
import UIImageV2 from './UIImageV2.vue';
import UILink from './UILink.vue';
import UIPrice from './UIPrice.vue';
import AspectRatio from './Util/AspectRatio.vue';
import UITabPane from './UITabPane.vue';
import UITabs from './UITabs.vue';

describe('UILink', () => {
  it.each([
    [{ href: '/a', query: { b: 'x y' } }, '/a?b=x+y'],
    [{ href: 'tel:+48500600700' }, 'tel:+48500600700'],
    [{}, '#'],
    [{ route: 'Home' }, '#'],
    [{ href: 'javascript:alert(1)' }, '#'],
    [{ href: ' java\nscript:alert(1)' }, '#'],
  ])('leads from %o to %s', (props, address) => {
    const { find } = mountComponent(UILink, { props, bind: (to) => to.bindMock(Navigation.Router, {}) });
    expect(find('a').getAttribute('href')).toBe(address);
  });
});

describe('UIPrice', () => {
  const show = (val: number | null, props = {}) =>
    mountComponent(UIPrice, {
      props: { val, ...props },
      bind: (container) => {
        container.bind(Common.PriceService, PriceService);
        container.bindMock(Common.WebsiteService, { currency: 'PLN' });
      },
    }).element;

  it('shows an amount in parts and says it as one, and is nothing without one', () => {
    expect(Array.from(show(123456).querySelectorAll('.price > span'), (part) => part.textContent)).toEqual([
      '1\u202F234,56\u00A0zł',
      '1\u202F234',
      ',',
      '56',
      'zł',
    ]);
    expect(show(null).textContent).toBe('');
  });

  it.each([
    [0, {}, '0 zł'],
    [-17276, {}, '−172,76 zł'],
    [2000, { isSigned: true, suffix: '/kg' }, '+20,00 zł/kg'],
    [2000, { hideZeroCents: true, currency: 'EUR' }, '20 Eur'],
  ])('writes %i with %o as a text', (val, props, text) => {
    expect(show(val, { type: 'text', ...props }).textContent!.replaceAll('\u00A0', ' ')).toBe(text);
  });
});

describe('AspectRatio', () => {
  const ratios = { 0: { width: 4, height: 1 }, 768: { width: 2, height: 1 } };
  it.each([
    [500, { aspectRatioSet: ratios }, '25%'],
    [768, { aspectRatioSet: ratios }, '50%'],
    [500, { aspectRatioSet: { 768: ratios[768] }, aspectWidth: 10, aspectHeight: 1 }, '10%'],
    [500, { aspectWidth: 0, aspectHeight: 10 }, ''],
  ])('in a window of %i with %o keeps %s', (width, props, padding) => {
    vi.spyOn(window, 'innerWidth', 'get').mockReturnValue(width);
    const { find } = mountComponent(AspectRatio, { props });
    expect(find('.aspect').style.paddingTop).toBe(padding);
  });
});

describe('UIImageV2', () => {
  it('waits until the caller releases it, and gives way to the no-photo picture when it fails', async () => {
    const onError = vi.fn();
    const { find, props } = mountComponent(UIImageV2, {
      props: {
        src: '/a.jpg',
        alt: 'Pralka',
        lazyLoad: true,
        lazyLoadDetection: 'DETECT_MANUAL',
        loaded: false,
        onError,
      },
    });
    expect(find('img')).toBeNull();
    props.loaded = true;
    await nextTick();
    expect(find('img').getAttribute('src')).toBe('/a.jpg');
    expect(find('img').className).toContain('is-loading');

    find('img').dispatchEvent(new Event('error'));
    await nextTick();
    expect(onError).toHaveBeenCalledOnce();
    expect(find('img').getAttribute('src')).toContain('nophoto.png');
    expect(find('img').className).not.toContain('is-loading');
  });

  // WebKit reports one as soon as the picture stands in the page without an address.
  it('is not failed by an error that comes before its address', async () => {
    const { find, props } = mountComponent(UIImageV2, {
      props: { urlSet: { 0: '/a.jpg' }, lazyLoad: true, lazyLoadDetection: 'DETECT_MANUAL', loaded: false },
    });
    find('img').dispatchEvent(new Event('error'));
    props.loaded = true;
    await nextTick();
    expect(find('source').getAttribute('srcset')).toBe('/a.jpg');
  });

  it('offers the widest source first and a placeholder where there is no picture', () => {
    const { element } = mountComponent(UIImageV2, { props: { src: '/a.jpg', urlSet: { 0: null, 768: '/wide.jpg' } } });
    const sources = Array.from(element.querySelectorAll('source'), ({ media, srcset }) => [media, srcset.slice(0, 14)]);
    expect(sources).toEqual([
      ['(min-width: 768px)', '/wide.jpg'],
      ['(min-width: 0px)', 'data:image/gif'],
    ]);
  });
});

describe('UITabs', () => {
  const panes = () => [
    h(UITabPane, { label: 'opis', displayName: 'Opis' }, () => 'Treść opisu'),
    h(
      'div',
      h(UITabPane, { label: 'opinie', alias: 'oceny', displayName: 'Opinie' }, () => 'Treść opinii'),
    ),
  ];

  it('shows one pane, chosen by alias or key, and the first when none is named so', async () => {
    const onTabChanged = vi.fn();
    const { element, find, props } = mountComponent(UITabs, {
      props: { modelValue: 'oceny', onTabChanged },
      slots: { default: panes },
      bind: (container) => {
        container.bindMock(Korvo.Logger, { warn: () => undefined });
        container.bindMock(Navigation.Router, {});
      },
    });
    const shown = () => element.querySelector('.ui-tabs-content')!.textContent;
    await nextTick();
    expect(shown()).toBe('Treść opinii');

    find('.ui-tabs-link').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    await nextTick();
    expect(shown()).toBe('Treść opisu');
    expect(onTabChanged.mock.lastCall![0]).toMatchObject({ label: 'opis', isActive: true });

    props.modelValue = 'dostawa';
    await nextTick();
    expect(shown()).toBe('Treść opisu');
    expect(onTabChanged.mock.lastCall).toEqual([undefined]);

    // No value isn't the name of a pane without an alias.
    props.modelValue = undefined;
    await nextTick();
    expect(onTabChanged.mock.lastCall).toEqual([undefined]);
  });
});
