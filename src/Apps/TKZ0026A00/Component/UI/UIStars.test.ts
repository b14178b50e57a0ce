/*
 * Mounts the star rating with a mocked logger and translations, then checks how far each star is
 * filled, what counter is shown, what is said to a screen reader and which value a tap gives.
 */
import { describe, expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import UIStars from './UIStars.vue';

const create = (props: object) =>
  mountComponent(UIStars, {
    props: { ...props },
    bind: (container) => {
      // Returns the key followed by the parameter values, so the expected texts show both which
      // key was used and the order of its parameters.
      const text = (key: string, params = {}) => [key, ...Object.values(params)].join(' ');
      container.bindMock(Korvo.Logger, { error: vi.fn() });
      container.bindMock(Korvo.TranslationService, {
        translate: text,
        translateChoice: (key: string, count: number) => text(key, { count }),
      });
    },
  });

describe('UIStars', () => {
  it('fills each star to its share', () => {
    const { element } = create({ value: 3.46 });
    // The offset of a gradient's first stop is the filled share of its star: 3.46 gives three full
    // ones, 46% and an empty one.
    const fills = Array.from(element.querySelectorAll('linearGradient:first-child stop:first-child'), (stop) =>
      stop.getAttribute('offset'),
    );
    expect(fills).toEqual(['100%', '100%', '100%', '46%', '0%']);
  });

  it.each([
    [{ value: 0, counter: 0 }, '', 'Customer.Opinion.noRating'],
    [{ value: 4, counter: 7 }, '7', 'Customer.Opinion.rating 4 5 7'],
    [
      { value: 4.96, counter: 7, useCompactAriaLabel: true },
      '7',
      'Customer.Opinion.ratingDecimal.short Common.numbers.4 Common.numbers.5 Common.numbers.decimal.10',
    ],
  ])('with %o shows "%s" and says "%s"', (props, counter, spoken) => {
    const { find } = create(props);
    // An absent counter reads as empty text, so the row without opinions passes either way.
    expect(find('.counter-text')?.textContent ?? '').toBe(counter);
    expect(find('.aria-text .sr-only').textContent).toBe(spoken);
  });

  it('draws nothing without a rating when told so, and lets a rating be chosen', () => {
    expect(create({ value: 0, showEmptyRating: false }).find('.ui-stars')).toBeNull();
    const onInput = vi.fn();
    const { element } = create({ clickable: true, label: 'jakość', onInput });
    // Index 3 is the fourth label, hence the value 4.
    element.querySelectorAll('label')[3].click();
    expect(onInput).toHaveBeenCalledWith(4);
  });
});
