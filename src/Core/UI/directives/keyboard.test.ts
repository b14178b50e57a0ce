import { h, resolveDirective, withDirectives } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import { AriaHelper } from '@/services/ui/AriaHelper';
import { UI } from '@/services/ui/identifiers';
import { mountComponent } from '../testing/mountComponent';
import { sectionTrap } from './sectionTrap';
import { tabGroupFocus } from './tabGroupFocus';

beforeEach(() => {
  Element.prototype.scrollIntoView = vi.fn();
});

const press = (key: string) =>
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));

it('goes along a group of tabs by arrows, and chooses with Enter only', async () => {
  const onTabActivate = vi.fn();
  const tabs = ['opis', 'opinie', 'dostawa'];
  const { element, find } = mountComponent(
    {
      props: ['activeTab'],
      render(this: { activeTab: string }) {
        const options = { tabSelector: 'button', activeTab: this.activeTab, onTabActivate };
        const group = h(
          'div',
          tabs.map((value) => h('button', { value }, value)),
        );
        return withDirectives(group, [[resolveDirective('tab-group-focus')!, options]]);
      },
    },
    { props: { activeTab: 'opis' }, install: (app) => app.directive('tab-group-focus', tabGroupFocus) },
  );
  const marked = (attributes: string) =>
    Array.from(element.querySelectorAll(attributes), (tab) => tab.getAttribute('value'));
  await vi.waitFor(() => expect(marked('[tabindex="0"]')).toEqual(['opis']));

  find('button').focus();
  press('ArrowLeft');
  expect(document.activeElement!.textContent).toBe('dostawa');
  expect(marked('[tabindex="0"]')).toEqual(['dostawa']);
  expect(marked('[aria-selected="true"]')).toEqual(['opis']);
  press('ArrowRight');
  expect(document.activeElement!.textContent).toBe('opis');
  expect(onTabActivate).not.toHaveBeenCalled();
  press('Enter');
  expect(onTabActivate).toHaveBeenCalledExactlyOnceWith('opis');
});

it('passes a section as one stop, goes into it and its tiles with Enter and comes out with Escape', () => {
  const { find } = mountComponent(
    {
      render: () =>
        withDirectives(
          h('section', { tabindex: 0 }, h('article', { tabindex: 0 }, h('a', { href: '#' }, h('b', 'Pralki')))),
          [[resolveDirective('section-trap')!]],
        ),
    },
    {
      bind: (container) => container.bind(UI.AriaHelper, AriaHelper),
      install: (app) => app.directive('section-trap', sectionTrap),
    },
  );
  const [section, tile, link, word] = [find('section'), find('article'), find('a'), find('b')];
  section.focus();
  expect(tile.matches('[tabindex="-1"]')).toBe(true);
  expect(link.matches('[tabindex="-1"]')).toBe(true);
  expect(word.hasAttribute('tabindex')).toBe(false);
  for (const entered of [tile, link]) {
    press('Enter');
    expect(document.activeElement).toBe(entered);
  }
  expect(link.hasAttribute('tabindex')).toBe(false);
  press('Escape');
  expect(document.activeElement).toBe(section);
  expect(link.tabIndex).toBe(-1);
  section.blur();
  expect(section.querySelector('[aria-hidden]')).toBeNull();
});
