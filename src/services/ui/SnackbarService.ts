import { Reactive } from '@/framework/state/stateProperties';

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

/** Short messages at the bottom of the screen, one at a time. */
export class SnackbarService {
  readonly Theme = SnackbarTheme;

  @Reactive() state = { snackbars: [] as Snackbar[], timeout: 5000, maxSnackbars: 1 };

  private fLastId = 0;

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
    setTimeout(() => this.dismiss(id), this.timeoutOf(item.props));
    for (const old of this.state.snackbars.slice(0, -this.state.maxSnackbars)) this.dismiss(old.id);
  }

  dismiss(id: number): void {
    this.state.snackbars = this.state.snackbars.filter((snackbar) => snackbar.id !== id);
  }

  clear(): void {
    this.state.snackbars = [];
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
