import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Device } from '@/services/device/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { UI } from '@/services/ui/identifiers';
import { SnackbarService } from '@/services/ui/SnackbarService';
import UISnackbar from './UISnackbar.vue';

it.each<[string, string, (control: HTMLElement) => void]>([
  ['presses a button', '<button></button>', (control) => control.click()],
  ['chooses something else', '<input type="radio">', (control) => control.click()],
  [
    'pulls the page down',
    '<ion-refresher></ion-refresher>',
    (control) => control.dispatchEvent(new CustomEvent('ionRefresh', { bubbles: true })),
  ],
])('tells of errors again once the customer %s', (_, html, attempt) => {
  const { container, element } = mountComponent(UISnackbar, {
    bind: (services) => {
      services.bindMock(Korvo.BackButtonService, { on: () => undefined, off: () => undefined });
      services.bindMock(Device.ScreenReaderService, { isEnabled: false });
      services.bindMock(Navigation.MainTabsService, {});
      services.bind(UI.SnackbarService, SnackbarService);
    },
  });
  const service = container.get(UI.SnackbarService);
  service.info({ message: 'logged out', explainsErrors: true });
  element.insertAdjacentHTML('beforeend', html);
  attempt(element.lastElementChild as HTMLElement);
  service.error({ message: 'not saved' });
  expect(service.state.snackbars).toMatchObject([{ props: { message: 'not saved' } }]);
});
