import { createApp, defineComponent, h, nextTick, withDirectives, type ComponentPublicInstance, type VNode } from 'vue';
import { expect, it } from 'vitest';
import { beforeEmit, drawnBy, ownerOf, providedToAll, scopeOf, setContext, templateMembers } from './vueInternals';

// Fails when an update of Vue has changed what it keeps for itself: its sources in
// `packages/runtime-core/src` say where that has gone.

const UPDATE = 'Look in Vue for';

it('gives a template the prepared members, and lets it write them', () => {
  const members = templateMembers({
    get label() {
      return (this as unknown as { own: string }).own;
    },
    set label(value) {
      (this as unknown as { own: string }).own = value;
    },
  });
  const seen: string[] = [];
  const component = defineComponent({
    beforeCreate() {
      setContext(this as ComponentPublicInstance, members, { own: 'a' });
    },
    render(context: { label: string }) {
      seen.push(context.label);
      context.label += 'b';
      seen.push(context.label, String('label' in context));
      return h('i');
    },
  });
  createApp(component).mount(document.createElement('div'));
  expect(seen, `${UPDATE} "PublicInstanceProxyHandlers" (componentPublicInstance.ts)`).toEqual(['a', 'ab', 'true']);
});

it('sends further events with an event', () => {
  const sent: string[] = [];
  const component = defineComponent({
    beforeCreate() {
      beforeEmit(this as ComponentPublicInstance, (emit, name, args) => emit(`also-${name}`, ...args));
    },
    created() {
      this.$emit('change', 1);
    },
    render: () => h('i'),
  });
  const note = (name: string) => (value: number) => sent.push(`${name} ${value}`);
  createApp(component, { onChange: note('change'), onAlsoChange: note('also') }).mount(document.createElement('div'));
  expect(sent, `${UPDATE} "$emit" (componentPublicInstance.ts)`).toEqual(['also 1', 'change 1']);
});

it('knows what a component has drawn, whose template an element stands in, and what all are provided with', async () => {
  const found: Record<string, unknown> = {};
  const look = {
    mounted(_element: Element, { instance }: { instance: ComponentPublicInstance | null }, node: VNode) {
      found.owner = ownerOf(node)?.type.name;
      found.provided = providedToAll(instance, 'key');
    },
  };
  const inner = defineComponent({
    name: 'Inner',
    mounted() {
      const host = this as ComponentPublicInstance;
      Object.assign(found, { drawn: drawnBy(host).type, scope: scopeOf(host) });
    },
    render: () => withDirectives(h('b'), [[look as never]]),
  });
  const outer = defineComponent({ __scopeId: 'data-v-outer', render: () => h(inner) } as never);
  createApp(outer).provide('key', 'value').mount(document.createElement('div'));
  await nextTick();
  expect(found, `${UPDATE} "ctx", "subTree" and "scopeId" (vnode.ts, component.ts)`).toEqual({
    drawn: 'b',
    owner: 'Inner',
    provided: 'value',
    scope: 'data-v-outer',
  });
});
