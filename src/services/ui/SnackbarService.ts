import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Device } from '@/services/device/identifiers';
import type { ScreenReaderService } from '@/services/device/ScreenReaderService';

export enum SnackbarTheme {
  ERROR = 'error',
  SUCCESS = 'success',
  INFO = 'info',
}

/** Milliseconds, for a success that the screen shows anyway */
export const GLANCE = 2500;

export interface SnackbarProps {
  /** May hold markup. */
  message: string;
  link?: string;
  /** The link stands on a line of its own. */
  linkBottomPosition?: boolean;
  linkAction?: () => void;
  /** Milliseconds */
  timeout?: number;
  /** It says why something fails meanwhile, as after a lost session: no error of that takes its place. */
  explainsErrors?: boolean;
}

export interface Snackbar {
  id: number;
  theme: SnackbarTheme;
  /** The registered name of the component that shows the props. */
  component?: string;
  props: SnackbarProps;
}

/** What is left of a message's time. It runs while there is a timer. */
interface Countdown {
  rest: number;
  start: number;
  timer?: ReturnType<typeof setTimeout>;
}

/** Short messages at the bottom of the screen, one at a time. */
export class SnackbarService {
  readonly Theme = SnackbarTheme;

  @Reactive() state = { snackbars: [] as Snackbar[], timeout: 5000, maxSnackbars: 1 };

  @inject(Device.ScreenReaderService) readonly gScreenReaderService!: ScreenReaderService;

  private fLastId = 0;
  private readonly fCountdowns = new Map<number, Countdown>();

  info(props: SnackbarProps): void {
    this.show({ theme: SnackbarTheme.INFO, component: 'DefaultSnackbar', props });
  }

  success(props: SnackbarProps): void {
    this.show({ theme: SnackbarTheme.SUCCESS, component: 'DefaultSnackbar', props });
  }

  error(props: SnackbarProps): void {
    this.show({ theme: SnackbarTheme.ERROR, component: 'DefaultSnackbar', props });
  }

  show(item: Omit<Snackbar, 'id'>): void {
    const isExplained = this.state.snackbars.some(({ props }) => props.explainsErrors);
    if (isExplained && item.theme === SnackbarTheme.ERROR) return;
    this.fLastId += 1;
    const id = this.fLastId;
    this.state.snackbars.push({ ...item, id });
    if (!this.isLasting(item.props)) {
      this.fCountdowns.set(id, { rest: this.timeoutOf(item.props), start: 0 });
      this.resume(id);
    }
    for (const old of this.state.snackbars.slice(0, -this.state.maxSnackbars)) this.dismiss(old.id);
  }

  /** Its time waits, as while the focus is in it. */
  pause(id: number): void {
    const countdown = this.fCountdowns.get(id);
    if (!countdown?.timer) return;
    clearTimeout(countdown.timer);
    Object.assign(countdown, { timer: undefined, rest: countdown.rest - (Date.now() - countdown.start) });
  }

  resume(id: number): void {
    const countdown = this.fCountdowns.get(id);
    if (!countdown || countdown.timer) return;
    countdown.start = Date.now();
    countdown.timer = setTimeout(() => this.dismiss(id), countdown.rest);
  }

  /** Whoever listens to the screen may need long to come to the link. It stays until it is closed or the page is left. */
  isLasting({ link }: SnackbarProps): boolean {
    return Boolean(link) && this.gScreenReaderService.isEnabled;
  }

  dismiss(id: number): void {
    this.fCountdowns.delete(id);
    this.state.snackbars = this.state.snackbars.filter((snackbar) => snackbar.id !== id);
  }

  clear(): void {
    this.state.snackbars = [];
  }

  /** A question needs the place. Only what has failed is still to be read beside it. */
  makeWay(): void {
    this.state.snackbars = this.state.snackbars.filter(
      ({ theme, props }) => theme === SnackbarTheme.ERROR || props.explainsErrors,
    );
  }

  /** What was said is no longer true. */
  takeBack(message: string): void {
    this.state.snackbars = this.state.snackbars.filter(({ props }) => props.message !== message);
  }

  /** The customer goes on: what has failed before is no longer news. */
  retract(): void {
    this.state.snackbars = this.state.snackbars.filter(({ theme }) => theme !== SnackbarTheme.ERROR);
    for (const { props } of this.state.snackbars) props.explainsErrors = false;
  }

  timeoutOf({ timeout }: SnackbarProps): number {
    return timeout || this.state.timeout;
  }
}
