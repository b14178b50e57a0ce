/*
 * Checks the controls by what a customer or a parent component can notice: clicks, attributes,
 * reported values and the content drawn. In most tests the parent is a mock that records an event
 * and leaves the props alone, so a control that keeps a refused value for itself is found out.
 * Where a test needs the parent to answer, it changes the mounted props and waits a tick. The
 * drawers of the select are looked for in the whole document, which is why it is emptied before
 * each test.
 */
import { Capacitor } from '@capacitor/core';
import { h, nextTick, type App } from 'vue';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import UIInput from '@/Core/UI/Component/UIInput.vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { UI } from '@/services/ui/identifiers';
import ExpandableContent from '../Page/ExpandableContent.vue';
import UIButton from './UIButton.vue';
import UICheckbox from './UICheckbox.vue';
import UIRadioGroup from './UIRadioGroup.vue';
import UIRadioGroupItem from './UIRadioGroupItem.vue';
import UISelect from './UISelect.vue';

// A drawer may still be sliding out when its test has ended.
beforeEach(() => document.body.replaceChildren());

describe('UIButton', () => {
  // The last case is drawn as a link, on which the disabled attribute has no effect of its own in
  // a browser, so the button has to hold the click back itself.
  it.each([
    [{}, 1],
    [{ loading: true }, 0],
    [{ disabled: true, tag: 'a', href: '#' }, 0],
  ])('with %o brings %i clicks', (more, count) => {
    const onClick = vi.fn();
    const { find } = mountComponent(UIButton, { props: { onClick, ...more }, slots: { default: () => 'Kup' } });
    find('.ui-button').click();
    expect(onClick).toHaveBeenCalledTimes(count);
  });

  it('says that it waits once it is tapped while something is saved', async () => {
    const onClick = vi.fn();
    const { find, props } = mountComponent(UIButton, { props: { onClick, waiting: true } });
    // Waiting alone is not announced; it takes a tap to make the button busy.
    expect(find('.ui-button').getAttribute('aria-busy')).toBeNull();
    find('.ui-button').click();
    await nextTick();
    expect(find('.ui-button').getAttribute('aria-busy')).toBe('true');

    props.waiting = false;
    await nextTick();
    expect(find('.ui-button').getAttribute('aria-busy')).toBeNull();
    // The tap made during the wait is dropped, not made up for when the wait ends.
    expect(onClick).not.toHaveBeenCalled();
  });

  it.each([
    ['/raty', '/raty'],
    ['javascript:alert(1)', null],
  ])('as a link to %s leads to %s', (href, address) => {
    // The attribute has to be absent altogether for a script address, hence null and not an empty
    // text.
    const { find } = mountComponent(UIButton, { props: { href } });
    expect(find('.ui-button').getAttribute('href')).toBe(address);
  });
});

describe('UICheckbox', () => {
  it('goes back when the parent keeps its value', async () => {
    const onInput = vi.fn();
    const { find } = mountComponent(UICheckbox, { props: { modelValue: false, onInput } });
    const box = find<HTMLInputElement>('input');
    box.click();
    expect(onInput).toHaveBeenCalledWith(true);
    // The browser ticks the box at once on a click. As modelValue stays false, the component has
    // to put the box back by the next tick.
    await nextTick();
    expect(box.checked).toBe(false);
  });
});

describe('UIRadioGroupItem', () => {
  // Builds a group of two whose modelValue stays "blik" whatever is chosen, which makes it a
  // parent that refuses each change. The extra props go to both items.
  const choose = (props = {}) => {
    const onInput = vi.fn();
    const items = () =>
      ['blik', 'card'].map((value) =>
        h(UIRadioGroupItem as never, { value, labelMode: 'sibling', ...props }, () => value),
      );
    const { element } = mountComponent(UIRadioGroup, {
      props: { modelValue: 'blik', onInput },
      slots: { default: items },
    });
    return {
      onInput,
      radios: element.querySelectorAll('input'),
      areas: element.querySelectorAll<HTMLElement>('.area'),
    };
  };

  it('reports the choice to its group and has a label of its own', () => {
    const { onInput, radios, areas } = choose();
    expect([radios[0].checked, radios[1].checked]).toEqual([true, false]);
    // With a shared id, the label of the second item would choose the first.
    expect(radios[0].id).not.toBe(radios[1].id);
    expect(areas[1].querySelector('label')!.htmlFor).toBe(radios[1].id);
    radios[1].click();
    expect(onInput.mock.calls).toEqual([['card']]);
  });

  it('stays with the former choice when the parent refuses the new one', async () => {
    const { radios } = choose();
    radios[1].click();
    await nextTick();
    expect([radios[0].checked, radios[1].checked]).toEqual([true, false]);
  });

  it('is chosen by a tap anywhere on a phone only, but not by its other controls', () => {
    const { onInput, areas } = choose();
    areas[1].click();
    expect(onInput).not.toHaveBeenCalled();
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    // The click on the inner button bubbles up to the area, so the area has to look at where it
    // came from.
    areas[1].appendChild(document.createElement('button')).click();
    expect(onInput).not.toHaveBeenCalled();
    areas[1].click();
    expect(onInput.mock.calls).toEqual([['card']]);
  });

  it('of the type "check" clears the choice with a second tap', () => {
    const { onInput, radios } = choose({ type: 'check' });
    // A browser reports no change for a radio that is already checked, so clearing has to hang on
    // the click itself. The cleared choice is reported as an empty text.
    radios[0].click();
    expect(onInput.mock.calls).toEqual([['']]);
  });

  it('can be refused', () => {
    // The listener gets the event before the choice is made, and preventing its default stops the
    // report to the group.
    const { onInput, radios } = choose({ onClickRadioItem: (event: Event) => event.preventDefault() });
    radios[1].click();
    expect(onInput).not.toHaveBeenCalled();
  });
});

describe('UISelect', () => {
  const options = [
    { label: 'Warszawa', value: 'warszawa' },
    { label: 'Wrocław', value: 'wrocław' },
    { label: 'Inna', value: '' },
  ];
  const create = (props = {}) =>
    mountComponent(UISelect, {
      props: { options, ...props },
      install: (app: App) => void app.component('UIInput', UIInput as never),
      bind: (container: Container) => {
        // The events are real here, while the services around them are replaced.
        container.bind(Korvo.Events, Events);
        container.bindMock(Korvo.Logger, {});
        container.bindMock(Korvo.BackButtonService, { on: () => undefined, off: () => undefined });
        // The promise never settles, so nothing that waits for a focus trap goes on in these
        // tests.
        container.bindMock(UI.FocusTrapService, { createFocusTrap: () => new Promise(() => undefined) });
      },
    });

  it.each([
    ['keeps Enter from sending the form', {}, false],
    ['lets Enter send the form after typing', { hasSelectedOther: true }, true],
  ])('%s', (_what, props, isSent) => {
    // It must be cancelable: dispatchEvent returns false only when a listener has prevented the
    // default, and that result is what isSent is compared with.
    const enter = new KeyboardEvent('keydown', { key: 'Enter', cancelable: true });
    expect(create(props).find('input').dispatchEvent(enter)).toBe(isSent);
  });

  it('shows the label of its value and opens the drawer once for a tap', async () => {
    const onSelected = vi.fn();
    // Written in capitals although the option has small letters, so the value is matched
    // regardless of case.
    const { find } = create({ modelValue: 'WARSZAWA', onSelected });
    const field = find<HTMLInputElement>('input');
    expect(field.value).toBe('Warszawa');
    // A real tap brings a focus and a click, and here one more click follows. Three options in the
    // document, and not six or nine, show that one drawer was opened.
    field.dispatchEvent(new Event('focus'));
    field.click();
    field.click();
    await nextTick();
    const items = document.querySelectorAll<HTMLElement>('.drawer .option');
    expect(items).toHaveLength(3);
    items[1].click();
    expect(onSelected.mock.calls).toEqual([['wrocław']]);
    await nextTick();
  });

  it('as a plain element shows its option without the tags, and opens for Enter or from outside', async () => {
    const marked = [{ label: '<b>+48</b> Polska', value: 48 }];
    const { find, props } = create({ options: marked, modelValue: 48, useInputElement: false });
    const field = find('[role=combobox]');
    expect(field.textContent).toBe('+48 Polska');
    // Waits a tick before reading, so each call shows the state after the last change.
    const expanded = async () => (await nextTick(), field.getAttribute('aria-expanded'));
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    expect(await expanded()).toBe('true');
    document.querySelector<HTMLElement>('.drawer .option')!.click();
    expect(await expanded()).toBe('false');
    props.openSelectDrawer = true;
    // The drawer was closed by choosing an option, so this opening comes from the prop alone.
    expect(await expanded()).toBe('true');
  });

  it('tells of a tap while it is disabled', () => {
    const onInputDisableClick = vi.fn();
    const { find } = create({ modelValue: 'warszawa', disabled: true, onInputDisableClick });
    find('.ui-input').click();
    expect(onInputDisableClick).toHaveBeenCalledOnce();
    expect(document.querySelector('.drawer')).toBeNull();
  });

  it('becomes a text field when the option without a value is chosen', async () => {
    const onInput = vi.fn();
    const { find } = create({ modelValue: '', onInput });
    find('input').click();
    await nextTick();
    // The third option is the one without a value. Choosing it reports nothing and only makes the
    // field writable.
    document.querySelectorAll<HTMLElement>('.drawer .option')[2].click();
    await nextTick();
    expect(onInput).not.toHaveBeenCalled();
    expect(find<HTMLInputElement>('input').readOnly).toBe(false);
  });

  it('suggests what begins like the typed text, which means nothing as a pattern', async () => {
    const { element, find, props } = create({
      // As a phone's keyboard ends a word that it suggests
      modelValue: 'war ',
      hasSuggestions: true,
      hasSelectedOther: true,
      boldMatched: true,
      noResultDescription: 'Nie ma takiej',
    });
    find('input').dispatchEvent(new Event('focus'));
    await nextTick();
    // The space at the end is ignored. Only Warszawa begins with "war", and the bold part keeps
    // the capital of the label.
    expect(Array.from(element.querySelectorAll('.suggestion b'), (bold) => bold.textContent)).toEqual(['War']);

    find('.suggestion').click();
    await nextTick();
    expect(find('.suggestion')).toBeNull();
    // Choosing has closed the list although modelValue is still the typed text, and typing again
    // brings it back.
    find('input').dispatchEvent(new Event('input'));
    await nextTick();
    expect(find('.suggestion')).not.toBeNull();
    // As a regular expression the open bracket would be a syntax error. Taken as plain text it
    // matches no option, which brings up the description for no result.
    props.modelValue = 'war(';
    await nextTick();
    expect(find('.suggestion-typo').textContent).toBe('Nie ma takiej');
  });
});

describe('ExpandableContent', () => {
  it('opens and closes in order, and keeps no content while it is closed', async () => {
    vi.useFakeTimers();
    const { find, props } = mountComponent(ExpandableContent, {
      props: { expanded: false },
      slots: { default: () => 'Szczegóły' },
    });
    expect(find('.expandable-content').textContent).toBe('');
    props.expanded = true;
    await nextTick();
    // Closing is asked for right after opening. The content must still stand after 100 ms and be
    // gone after 160, so it outlives the request to close for a while.
    props.expanded = false;
    await vi.advanceTimersByTimeAsync(100);
    expect(find('.expandable-content').textContent).toBe('Szczegóły');
    await vi.advanceTimersByTimeAsync(60);
    expect(find('.expandable-content').textContent).toBe('');
    vi.useRealTimers();
  });
});
