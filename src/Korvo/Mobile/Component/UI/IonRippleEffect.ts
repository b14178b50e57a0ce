import { defineComponent, h, shallowRef } from 'vue';

const isDefined = shallowRef(false);
let definition: Promise<void> | undefined;

async function define(): Promise<void> {
  try {
    (await import('@ionic/core/components/ion-ripple-effect.js')).defineCustomElement();
    isDefined.value = true;
  } catch {
    // The next touch tries again. Nobody misses a ripple.
    definition = undefined;
  }
}

/**
 * Spreads from where a finger touches. The toolkit calls it by itself, so it mustn't be there before its code,
 * which the start does without.
 */
export const IonRippleEffect = defineComponent({
  name: 'IonRippleEffect',
  setup() {
    definition ??= define();
    return () => (isDefined.value ? h('ion-ripple-effect') : null);
  },
});
