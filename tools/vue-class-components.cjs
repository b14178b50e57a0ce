// Lets the Vue type checker see the components that a class names in `@Components({ … })`, so that
// the inputs given to them in the template are checked. By itself it reads only a `components` option.
const ANNOTATION = /@Components\(\s*(\{[\s\S]*?\})\s*\)\s*\n/;
// The type checker's own name for them. `scripts/checkedTemplate.vue` fails when it has another one.
const LOCAL_COMPONENTS = 'type __VLS_LocalComponents = ';

module.exports = () => ({
  name: 'class-components',
  version: 2.2,
  resolveEmbeddedCode(_fileName, sfc, embeddedCode) {
    if (!embeddedCode.id.startsWith('script_') || embeddedCode.id === 'script_raw') return;
    const components = ANNOTATION.exec(sfc.script?.content ?? '')?.[1];
    const at = embeddedCode.content.indexOf(LOCAL_COMPONENTS);
    if (!components || at < 0) return;
    embeddedCode.content.splice(
      at,
      1,
      `const __VLS_annotated = ${components};\n`,
      `${LOCAL_COMPONENTS}import('@/framework/components').LocalComponents<typeof __VLS_annotated> & `,
    );
  },
});
