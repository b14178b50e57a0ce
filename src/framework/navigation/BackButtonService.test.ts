import { expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { BackButtonService, EHandlerResult, EPriority } from './BackButtonService';
import { OnBackButton } from './OnBackButton';

function setUp() {
  const container = new Container();
  container.bindMock(Korvo.Logger, { warn: vi.fn(), error: vi.fn() });
  container.bind(Korvo.BackButtonService, BackButtonService);
  return { container, service: container.get(Korvo.BackButtonService) };
}

it('asks by priority, the newest first, until one takes the press', () => {
  const { service } = setUp();
  const asked: string[] = [];
  const handler = (name: string, result: EHandlerResult) => () => {
    asked.push(name);
    return result;
  };
  service.on(EPriority.App, handler('app', EHandlerResult.STOP_PROPAGATION));
  service.on(EPriority.Overlay, handler('old drawer', EHandlerResult.STOP_PROPAGATION));
  const newest = handler('new drawer', EHandlerResult.STOP_PROPAGATION);
  service.on(EPriority.Overlay, newest);
  service.on(EPriority.Modal, handler('modal', EHandlerResult.PROPAGATE_NEXT));
  service.handleBackButton();
  service.off(EPriority.Overlay, newest);
  service.handleBackButton();
  expect(asked).toEqual(['new drawer', 'old drawer']);
});

it('passes over a page that is not in front', () => {
  const { container, service } = setUp();
  class Step {
    $host = { $el: document.createElement('p') };
    presses = 0;
    @OnBackButton(EPriority.View) handleBack() {
      this.presses += 1;
      return EHandlerResult.STOP_PROPAGATION;
    }
  }
  const [covered, front] = [new Step(), new Step()];
  const page = document.createElement('div');
  page.className = 'ion-page-hidden';
  page.append(covered.$host.$el);
  container.processClassDecorators(covered);
  expect(service.handleBackButton()).toBe(false);
  container.processClassDecorators(front);
  expect(service.handleBackButton()).toBe(true);
  container.disposeClassDecorators(front);
  service.handleBackButton();
  expect([covered.presses, front.presses]).toEqual([0, 1]);
});
