import { shallowReactive } from 'vue';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { BaseComponent, inject, Watch } from '@/framework/components';
import { sleep } from '@/framework/utils/time/sleep';
import { openOverlays } from '@/Korvo/Mobile/Component/UI/Overlay';
import { Cookies } from '@/services/cookies/identifiers';
import type { OneTrustService } from '@/services/cookies/OneTrustService';
import { Login } from '@/services/login/identifiers';
import type { LoginService } from '@/services/login/LoginService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

/** Milliseconds between what was open and a question that waited for it, or they would look like one. */
const PAUSE = 500;
/** Milliseconds until a new question has slid in and been seen. Whoever taps before meant something else. */
const TIME_TO_SEE = 700;

export const inFront = shallowReactive({
  question: null as QuestionPart | null,
  /** No tap gets through to it yet. */
  isNew: false,
});
/** When the last question had its answer. One whose code was on its way until then hasn't waited for it. */
let answeredAt = -Infinity;

/**
 * A question or a message that opens by itself. It waits until nothing else is open above the page, so that the customer
 * answers one at a time. The template opens it by `isOpen`.
 */
export abstract class QuestionPart extends BaseComponent {
  @injectLater('Cookies', Cookies.OneTrustService) readonly gOneTrustService!: Later<OneTrustService>;
  @injectLater('Login', Login.LoginService) readonly gLoginService!: Later<LoginService>;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  isOpen = false;
  private fHasWaited = false;
  private fIsGone = false;

  /** There is something to ask, now or later. */
  abstract get isAsked(): boolean;

  /** Who logs in is asked about their carts first. */
  get isPreceded() {
    return this.gLoginService.current?.isMergeCartAvailable ?? false;
  }

  /** A login still brings questions, and says at its end that it is done. */
  get isFree() {
    const isLoggingIn = this.gLoginService.current?.state.isBusy;
    return openOverlays.size === 0 && !inFront.question && !isLoggingIn && !this.isPreceded;
  }

  get turn() {
    if (!this.isAsked) return 'none';
    return this.isFree ? 'opens' : 'waits';
  }

  $beforeDestroy() {
    this.fIsGone = true;
    this.makeWay();
  }

  /** Once it is open, it stays until it is answered. */
  @Watch('turn', { immediate: true }) async takeTurn() {
    if (this.turn === 'none') this.makeWay();
    if (this.isOpen || this.turn === 'none') return;
    if (this.turn === 'waits') {
      this.fHasWaited = true;
      return;
    }
    if (this.fHasWaited || performance.now() - answeredAt < PAUSE) await sleep(PAUSE);
    await this.untilCookiesAreAnswered();
    // Another that waited too may have been quicker.
    if (this.turn === 'opens' && !this.fIsGone) this.open();
  }

  /** Their banner is no overlay of ours. Without its code there is none. */
  private async untilCookiesAreAnswered() {
    const cookies = await this.gOneTrustService.get().catch(() => null);
    await cookies?.waitUntilAnswered();
  }

  private open() {
    this.isOpen = true;
    Object.assign(inFront, { question: this, isNew: true });
    setTimeout(() => {
      if (inFront.question === this) inFront.isNew = false;
    }, TIME_TO_SEE);
    // It would lie on the title.
    this.gSnackbarService.makeWay();
  }

  private makeWay() {
    this.isOpen = false;
    this.fHasWaited = false;
    if (inFront.question !== this) return;
    Object.assign(inFront, { question: null, isNew: false });
    answeredAt = performance.now();
  }
}
