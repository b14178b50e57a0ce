import { watch } from 'vue';

/** Completes once the condition holds. It is asked again whenever the reactive state in it changes. */
export function until(holds: () => boolean): Promise<void> {
  if (holds()) return Promise.resolve();
  return new Promise((resolve) => {
    const stop = watch(holds, (isTrue) => {
      if (!isTrue) return;
      stop();
      resolve();
    });
  });
}
