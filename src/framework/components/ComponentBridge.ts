import { createApp, getCurrentInstance, inject, isVNode, type App, type Component, type Plugin, type VNode } from 'vue';
import type { Container } from '@/framework/ioc';
import type { BaseComponent, ClassComponentHost } from './BaseComponent';
import { CONTAINER } from './Factory';
import { RenderNodeAdapter } from './RenderNodeAdapter';

// Where class components need more of Vue than its own functions give. Those are imported from it as they are.

export interface ApplicationOptions {
  component: Component;
  container: Container;
  componentOptions?: { props?: Record<string, unknown>; provide?: Record<string, unknown> };
  extraParams?: { i18n?: Plugin };
}

/** A tree of components that find the container. */
export function createApplication({ component, container, componentOptions, extraParams }: ApplicationOptions): App {
  const app = createApp(component, componentOptions?.props).provide(CONTAINER, container);
  for (const [key, value] of Object.entries(componentOptions?.provide ?? {})) app.provide(key, value);
  return extraParams?.i18n ? app.use(extraParams.i18n) : app;
}

/** While a component is set up or drawn. */
export function getContainer(): Container | undefined {
  return inject<Container>(CONTAINER);
}

/** The component that is being set up or drawn. */
export function getComponentInstance(): ClassComponentHost | undefined {
  return (getCurrentInstance()?.proxy ?? undefined) as ClassComponentHost | undefined;
}

/** Installs plug-ins into the application of the component that is being set up. */
export function use(...plugins: Plugin[]): void {
  for (const plugin of plugins) getCurrentInstance()?.appContext.app.use(plugin);
}

export function renderSlot({ $host }: BaseComponent): VNode[] | undefined {
  return $host.$slots.default?.();
}

export function extractSlot(slot: (() => VNode[]) | undefined, host?: ClassComponentHost): RenderNodeAdapter[] {
  return (slot?.() ?? []).map((node) => new RenderNodeAdapter(node, host));
}

export function isRenderNodeArray(value: unknown): value is VNode[] {
  return Array.isArray(value) && value.every(isVNode);
}
