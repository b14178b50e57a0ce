import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnDispose } from '@/framework/events/OnDispose';
import { OnEvent } from '@/framework/events/OnEvent';
import { Reactive } from '@/framework/state/stateProperties';
import { KeyboardKey, NavigationMethod } from './enums';

const NAVIGATION_KEYS: string[] = [
  KeyboardKey.TAB,
  KeyboardKey.ARROW_UP,
  KeyboardKey.ARROW_DOWN,
  KeyboardKey.ARROW_LEFT,
  KeyboardKey.ARROW_RIGHT,
];

/** How the user moves about at the moment. Styles read it as the body's class "is-navigation-…". */
export class NavigationMethodService {
  @Reactive() state: { method: NavigationMethod | null } = { method: null };

  get navigationMethod(): NavigationMethod | null {
    return this.state.method;
  }

  setNavigationMethod(method: NavigationMethod): void {
    if (method === this.state.method) return;
    document.body.classList.remove(`is-navigation-${this.state.method}`);
    this.state.method = method;
    document.body.classList.add(`is-navigation-${method}`);
  }

  isKeyboardNavigation({ key }: KeyboardEvent): boolean {
    return NAVIGATION_KEYS.includes(key);
  }

  @OnEvent(FrontReadyEvent)
  listen(): void {
    window.addEventListener('keydown', this.fHandleKey);
    window.addEventListener('pointerdown', this.fHandlePointer);
  }

  @OnDispose()
  destroy(): void {
    window.removeEventListener('keydown', this.fHandleKey);
    window.removeEventListener('pointerdown', this.fHandlePointer);
  }

  private readonly fHandleKey = (event: KeyboardEvent) => {
    if (this.isKeyboardNavigation(event)) this.setNavigationMethod(NavigationMethod.KEYBOARD);
  };

  private readonly fHandlePointer = ({ pointerType }: PointerEvent) => {
    const method = Object.values(NavigationMethod).find((known) => known === pointerType);
    if (method) this.setNavigationMethod(method);
  };
}
