/*
 * Mounts one component that calls the bridge's functions from its own `$created` and `$render`,
 * where Vue has a current component for them to work with, and checks afterwards what they gave.
 * The slot holds one element and one component.
 */
import { h } from 'vue';
import { expect, it, vi } from 'vitest';
import { Container } from '@/framework/ioc';
import { BaseComponent, Factory } from '.';
import * as bridge from './ComponentBridge';
import type { RenderNodeAdapter } from './RenderNodeAdapter';

it('gives a component its container and plug-ins, and lets it look into its slot', () => {
  const container = new Container();
  const plugin = vi.fn<() => void>();
  const seen: Record<string, unknown> = {};
  let nodes: RenderNodeAdapter[] = [];

  class Frame extends BaseComponent {
    $created() {
      bridge.use(plugin);
      seen.container = bridge.getContainer();
      seen.isOwnHost = bridge.getComponentInstance()?.__instance === this;
    }

    $render() {
      const content = bridge.renderSlot(this);
      // Wraps the very nodes that are returned for drawing, so that `elm` leads to the real
      // element after the mount; calling the slot again would make nodes that are never drawn.
      nodes = bridge.extractSlot(() => content!, this.$host);
      // The second is an array too, but a plain string is no node.
      seen.areNodes = [content, ['Tekst']].map(bridge.isRenderNodeArray);
      return content;
    }
  }
  const [FrameComponent, Badge] = [Factory(Frame), { name: 'Badge', render: () => h('b') }];
  const component = () => h(FrameComponent, () => [h('p', { key: 1, id: 'a' }, 'Opis'), h(Badge, { title: 'Hit' })]);
  bridge.createApplication({ component, container }).mount(document.createElement('div'));

  expect(seen.container).toBe(container);
  expect(seen).toMatchObject({ isOwnHost: true, areNodes: [true, false] });
  expect(plugin).toHaveBeenCalledOnce();
  expect(nodes.map(({ tag, key, text, attrs, data }) => [tag, key, text, { ...attrs }, data.attrs])).toEqual([
    ['p', 1, 'Opis', {}, { key: 1, id: 'a' }],
    ['Badge', null, undefined, { title: 'Hit' }, { title: 'Hit' }],
  ]);
  expect(nodes[0].elm).toHaveProperty('id', 'a');
  expect(nodes[1].parent).toBe(nodes[1].context);
});
