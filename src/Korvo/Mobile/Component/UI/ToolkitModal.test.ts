/*
 * Mounts pages that each hold a sheet, with the real back button and modal services, and drives
 * them by replacing `pages`. The tests then wait until the titles of the sheets in the document
 * match. Each step waits for the one before it, since sheets come and go asynchronously.
 */
import { h, type Component } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { BackButtonService } from '@/framework/navigation/BackButtonService';
import { ComponentModalsService } from '@/services/ui/ComponentModalsService';
import { UI } from '@/services/ui/identifiers';
import ToolkitModal from './ToolkitModal.vue';

vi.mock('@ionic/core/components/ion-modal.js', () => ({ defineCustomElement: vi.fn() }));

/** Pages, each with a sheet, given by their properties. */
function mountPages(pages: Record<string, unknown>[]) {
  return mountComponent(
    { props: ['pages'], render: ({ pages: all }: { pages: object[] }) => all.map(drawPage) },
    {
      props: { pages },
      bind: (container: Container) => {
        container.bind(Korvo.Events, Events);
        container.bind(Korvo.BackButtonService, BackButtonService);
        container.bindMock(Korvo.Logger, {});
        container.bind(UI.ComponentModalsService, ComponentModalsService);
        container.bindMock(UI.FocusTrapService, {});
      },
    },
  );
}
/**
 * The sections have no keys, so Vue matches them by position and the first sheet stays the same
 * component when a second page is added.
 */
const drawPage = (sheet: object) => h('section', [h(ToolkitModal as Component, sheet)]);
const sheets = () => [...document.querySelectorAll('ion-modal')].map(({ title }) => title);

it('goes with its page, though the toolkit has put it elsewhere', async () => {
  const { props } = mountPages([{ isOpen: true, title: 'Opinia' }]);
  await vi.waitFor(() => expect(sheets()).toEqual(['Opinia']));
  // The toolkit's code is mocked, so the test moves the sheet itself; removing the section no
  // longer takes it along.
  document.body.append(document.querySelector('ion-modal')!);
  props.pages = [];
  await vi.waitFor(() => expect(sheets()).toEqual([]));
});

it('makes way for a newer one with its id, and can be opened again', async () => {
  const onClose = vi.fn();
  const first = { modalId: 'menu', title: 'Stary', onClose };
  const { props } = mountPages([{ ...first, isOpen: true }]);
  await vi.waitFor(() => expect(sheets()).toEqual(['Stary']));

  const second = { modalId: 'menu', title: 'Nowy', isOpen: true };
  props.pages = [{ ...first, isOpen: true }, second];
  await vi.waitFor(() => expect(sheets()).toEqual(['Nowy']));
  // The older sheet has asked to be closed, but its `isOpen` is still true because this parent
  // doesn't react.
  expect(onClose).toHaveBeenCalledOnce();

  // It has to turn false first, or the later true would be no change and open nothing.
  props.pages = [{ ...first, isOpen: false }, second];
  await vi.waitFor(() => expect(sheets()).toEqual(['Nowy']));
  props.pages = [{ ...first, isOpen: true }, second];
  // Titles come in document order, so the reopened sheet must stand after the newer one.
  await vi.waitFor(() => expect(sheets()).toEqual(['Nowy', 'Stary']));
});
