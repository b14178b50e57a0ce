import { reactive } from 'vue';

interface FirstShowVisibilityState {
  isVisible: boolean;
  isRendered: boolean;
  renderOnFirstShow: boolean;
  /** Milliseconds between rendering and showing. */
  firstShowDelay: number;
}

/**
 * Whether a drawer or modal is shown, and whether it exists at all. It is rendered with its first
 * showing, a moment ahead, so that its entry animation can run.
 */
export class FirstShowVisibility {
  private readonly fState: FirstShowVisibilityState;
  private fPendingShow?: ReturnType<typeof setTimeout>;

  constructor(state: Partial<FirstShowVisibilityState> = {}) {
    this.fState = reactive({
      isVisible: false,
      isRendered: false,
      renderOnFirstShow: true,
      firstShowDelay: 500,
      ...state,
    });
  }

  /** For the kit's drawers and modals, which draw their content only when they open. */
  static immediate(): FirstShowVisibility {
    return new FirstShowVisibility({ isRendered: true });
  }

  get isVisible(): boolean {
    return this.fState.isRendered && this.fState.isVisible;
  }

  get isRendered(): boolean {
    return this.fState.isRendered;
  }

  render(): void {
    this.fState.isRendered = true;
  }

  show(): void {
    if (this.fState.renderOnFirstShow && !this.fState.isRendered) {
      this.render();
      this.fPendingShow = setTimeout(() => (this.fState.isVisible = true), this.fState.firstShowDelay);
    } else this.fState.isVisible = true;
  }

  hide(): void {
    clearTimeout(this.fPendingShow);
    this.fState.isVisible = false;
  }
}
