import { h, inject, type FunctionalComponent } from 'vue';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { CONTAINER } from './Factory';

/** Draws the page of a web router, for a host that binds one. The application's own pages stand on view stacks. */
export const RouterView: FunctionalComponent = () => {
  const failure = (reason: string) => new Error(`RouterViewComponent::render() - ${reason}`);
  const container = inject<Container | null>(CONTAINER, null);
  if (!container) throw failure('container cannot be found');
  const router = container.getOptional(Korvo.RouterV2);
  if (!router) throw failure('root component cannot be found');
  if (!router.activeComponent) throw failure('no active component for current route.');
  return h(router.activeComponent);
};
