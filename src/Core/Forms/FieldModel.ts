import { defineComponent, isVNode, onMounted, onUpdated } from 'vue';

/** Renders a field's control and tells which value the screen has bound to it. */
export const FieldModel = defineComponent({
  name: 'FieldModel',
  emits: ['change'],
  setup(_, { slots, emit }) {
    let model: { value: unknown } | undefined;
    // After the rendering, which must not change what it reads.
    const report = () => emit('change', model?.value);
    onMounted(report);
    onUpdated(report);
    return () => {
      const nodes = slots.default?.();
      model = modelOf(nodes);
      return nodes;
    };
  },
});

/** The model of the first control with a v-model, or at least its value. */
function modelOf(nodes: unknown): { value: unknown } | undefined {
  if (!Array.isArray(nodes)) return undefined;
  for (const node of nodes.filter(isVNode)) {
    const props = node.props ?? {};
    const name = ['modelValue', 'model-value', 'value'].find((key) => key in props);
    const model = name ? { value: props[name] as unknown } : modelOf(node.children);
    if (model) return model;
  }
  return undefined;
}
