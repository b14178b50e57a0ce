import { Capacitor } from '@capacitor/core';
import type { ObjectDirective } from 'vue';
import { PrivacyScreen } from '@/framework/device/plugins';

const onScreen = new Set<Element>();
let watcher: IntersectionObserver | undefined;

/**
 * `v-secret`: while the element is on the screen, a phone's list of running applications shows nothing of this one.
 * With the value false the element is no secret.
 */
export const secret: ObjectDirective<Element, boolean | undefined> = {
  mounted(element, { value = true }) {
    if (!value || !Capacitor.isNativePlatform()) return;
    watcher ??= new IntersectionObserver((entries) => {
      for (const { target, isIntersecting } of entries) note(target, isIntersecting);
    });
    watcher.observe(element);
  },
  unmounted(element) {
    watcher?.unobserve(element);
    note(element, false);
  },
};

function note(element: Element, isOnScreen: boolean): void {
  const wasCovered = onScreen.size > 0;
  if (isOnScreen) onScreen.add(element);
  else onScreen.delete(element);
  const isCovered = onScreen.size > 0;
  if (isCovered !== wasCovered) void (isCovered ? PrivacyScreen.enable() : PrivacyScreen.disable());
}
