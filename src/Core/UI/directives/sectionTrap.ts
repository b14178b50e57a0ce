import type { ComponentPublicInstance, ObjectDirective } from 'vue';
import { CONTAINER } from '@/framework/components';
import { providedToAll } from '@/framework/components/vueInternals';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import type { AriaHelper } from '@/services/ui/AriaHelper';
import { KeyboardKey } from '@/services/ui/enums';
import { UI } from '@/services/ui/identifiers';

const endings = new WeakMap<Element, () => void>();

/** What Tab passes by in a section, with the `tabindex` that it had. */
type PassedBy = Map<HTMLElement, string | null>;

/**
 * `v-section-trap` on a focusable section: the keyboard passes it as one stop. Enter or Space goes
 * into it, Escape comes back out. Screen readers go through it as through any other.
 */
export const sectionTrap: ObjectDirective<HTMLElement> = {
  mounted(section, { instance }) {
    section.classList.add('d-section-trap');
    const helper = ariaHelperOf(instance as ComponentPublicInstance | null);
    if (!helper) return;

    const passedBy: PassedBy = new Map();
    const passBy = () => {
      for (const element of helper.getFocusableElements(section)) {
        passedBy.set(element, element.getAttribute('tabindex'));
        element.tabIndex = -1;
      }
    };

    const listeners: Partial<Record<string, (event: never) => void>> = {
      focusin: (event: FocusEvent) => {
        if (event.target === section) passBy();
      },
      focusout: (event: FocusEvent) => {
        if (!section.contains(event.relatedTarget as Node | null)) passBy();
      },
      keydown: (event: KeyboardEvent) => handleKey(event, section, helper, passedBy),
    };
    for (const [name, listener] of Object.entries(listeners)) {
      section.addEventListener(name, listener as unknown as EventListener);
    }
    endings.set(section, () => {
      for (const [name, listener] of Object.entries(listeners)) {
        section.removeEventListener(name, listener as unknown as EventListener);
      }
    });
  },
  beforeUnmount: (section) => endings.get(section)?.(),
};

function handleKey(event: KeyboardEvent, section: HTMLElement, helper: AriaHelper, passedBy: PassedBy): void {
  if (event.key === KeyboardKey.ESCAPE) {
    section.focus();
    return;
  }
  if (event.key !== KeyboardKey.ENTER && event.key !== KeyboardKey.SPACE) return;
  if (event.target === section) {
    event.preventDefault();
    for (const [element, index] of passedBy) {
      if (index === null) element.removeAttribute('tabindex');
      else element.setAttribute('tabindex', index);
    }
    passedBy.clear();
  }
  helper.getFirstFocusableElement(event.target as Element)?.focus();
}

function ariaHelperOf(instance: ComponentPublicInstance | null): AriaHelper | null {
  const container = providedToAll(instance, CONTAINER) as Container | undefined;
  const helper = container?.getOptional(UI.AriaHelper) ?? null;
  if (!helper) container?.getOptional(Korvo.Logger)?.warn('InjectHelper:init', 'Common:AriaHelper - not found');
  return helper;
}
