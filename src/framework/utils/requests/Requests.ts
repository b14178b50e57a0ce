import { nameOf } from '@/framework/ioc';
import type { Logger } from '@/framework/logging/Logger';
import { Latest } from './Latest';
import { isNotDone, Outcome } from './Outcome';

export interface RequestFlags {
  /** A load or a write is under way. */
  isLoading: boolean;
  /** The latest load has failed. A failed write leaves what is shown, and tells its caller. */
  isError: boolean;
}

/** What the log says of a failure, where that is fixed. */
interface LogWords {
  /** The whole tag. One with a ":" or "." may be the name itself, unless several requests log alike. */
  tag?: string;
  message?: string;
  level?: 'warn' | 'error';
}

interface LoadOptions extends LogWords {
  /** What else follows from a failure; the flags are set by then. */
  onError?: (error: unknown) => void;
  /** In the background: no flag tells of it, nor of its failure. */
  isQuiet?: boolean;
}

interface WriteOptions<T> extends LogWords {
  take?: (answer: T) => void;
  /** What else follows when it isn't done, or nobody knows. */
  onError?: (error: unknown, outcome: Outcome) => void;
  /**
   * Asks the platform, after an answer was lost, whether the write was done all the same; the next try asks too when
   * it is refused. It is for what the platform shows of it; may fail. `take` isn't called then, as there is no answer.
   */
  isDone?: () => Promise<boolean>;
}

/** `isWanted` says true until `cancel`, for a write that may be sent once more. */
type Act<T> = (isWanted: () => boolean) => Promise<T>;

interface Load {
  isShown: boolean;
  end?: Promise<void>;
}

/**
 * The loads and writes of one service: logs their failures, drops late answers and keeps the flags.
 *
 *     private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));
 *
 *     loadOrders() {
 *       return this.fRequests.load('loadOrders', () => this.gRepository.getOrders(), (orders) => (this.fState.orders = orders));
 *     }
 *     cancel(id: number) {
 *       return this.fRequests.write('cancel', () => this.gRepository.cancel(id));
 *     }
 *
 * The log names a failure "OrdersService.cancel". Where another tag is fixed, that is the name: `load('Orders:list', …)`.
 * Whoever tells the customer how a write ended calls `settle`: one whose answer was lost is neither done nor refused.
 * Loads of different names don't disturb each other. What has flags of its own has a `Requests` of its own.
 */
export class Requests {
  /** The newest of each name. */
  private readonly fLoads = new Map<string, Load>();
  private readonly fFailed = new Set<string>();
  private readonly fWrites = new Set<object>();
  /** The writes of which nobody knows yet how they ended. */
  private readonly fUnsure = new Set<string>();
  private readonly fOwners = new Latest();

  constructor(
    private readonly fService: { readonly gLogger: Pick<Logger, 'warn' | 'error'> },
    private readonly fShow: (flags: RequestFlags) => void = () => undefined,
  ) {}

  /** The newest load of a name wins, and whoever asked before waits for its answer too. Never fails. */
  load<T>(name: string, ask: () => Promise<T>, take: (answer: T) => void, options: LoadOptions = {}): Promise<void> {
    const load: Load = { isShown: !options.isQuiet || this.fLoads.get(name)?.isShown === true };
    this.fLoads.set(name, load);
    if (load.isShown) this.fFailed.delete(name);
    this.show();
    return (load.end = this.finish(name, load, ask, take, options));
  }

  /** Like `load`, and answers false after a failure. */
  async tryLoad<T>(
    name: string,
    ask: () => Promise<T>,
    take: (answer: T) => void,
    options?: Omit<LoadOptions, 'onError'>,
  ): Promise<boolean> {
    let isLoaded = true;
    await this.load(name, ask, take, { ...options, onError: () => (isLoaded = false) });
    return isLoaded;
  }

  /**
   * Loads in the background what the load of that name has brought. What `read` gives stays, and the answer is false,
   * after a failure and when the customer has loaded something else meanwhile, such as the next page.
   */
  async renew<T>(
    name: string,
    read: () => unknown,
    ask: () => Promise<T>,
    take: (answer: T) => void,
    words?: LogWords,
  ): Promise<boolean> {
    const shown = read();
    let isRenewed = false;
    const takeIfShown = (answer: T) => {
      isRenewed = read() === shown;
      if (!isRenewed) return;
      take(answer);
      this.fFailed.delete(name);
    };
    await this.load(`${name} anew`, ask, takeIfShown, { ...words, isQuiet: true });
    return isRenewed;
  }

  /**
   * Like `load`, but joins the one of that name that is under way: for callers who all want the same, and for
   * a list's next page, which no longer counts once `load` begins the list anew.
   */
  share<T>(name: string, ask: () => Promise<T>, take: (answer: T) => void, options?: LoadOptions): Promise<void> {
    return this.fLoads.get(name)?.end ?? this.load(name, ask, take, options);
  }

  /** True when it is done, false when it isn't or nobody knows. */
  async write<T>(name: string, act: Act<T>, options?: WriteOptions<T>): Promise<boolean> {
    return (await this.settle(name, act, options)) === Outcome.DONE;
  }

  /** Says how the write ended. `onError` hears of every failure that wasn't done all the same. */
  settle<T>(name: string, act: Act<T>, { take, onError, isDone, ...words }: WriteOptions<T> = {}): Promise<Outcome> {
    const isWanted = this.fOwners.current();
    return this.during(async () => {
      try {
        const answer = await this.attempt(name, () => act(isWanted), words);
        this.fUnsure.delete(name);
        if (isWanted()) take?.(answer);
        return Outcome.DONE;
      } catch (error) {
        // A second try is refused when the first, whose answer was lost, has done it.
        const isRefused = isNotDone(error) && !(isDone && this.fUnsure.has(name));
        const outcome = isRefused ? Outcome.NOT_DONE : await this.findOut(name, isDone);
        this.fUnsure[outcome === Outcome.UNKNOWN ? 'add' : 'delete'](name);
        if (outcome !== Outcome.DONE && isWanted()) onError?.(error, outcome);
        return outcome;
      }
    });
  }

  /** A write whose answer or failure is its caller's business, who asks `isNotDone` before saying that it failed. */
  attempt<T>(name: string, act: () => Promise<T>, words: LogWords = {}): Promise<T> {
    return this.during(async () => {
      try {
        return await act();
      } catch (error) {
        this.log(name, error, words);
        throw error;
      }
    });
  }

  /** No answer that is on its way is wanted any more. */
  cancel(): void {
    const wasBusy = this.fLoads.size + this.fWrites.size > 0;
    this.fOwners.cancel();
    for (const works of [this.fLoads, this.fWrites, this.fFailed, this.fUnsure]) works.clear();
    if (wasBusy) this.show();
  }

  private async findOut(name: string, isDone?: () => Promise<boolean>): Promise<Outcome> {
    if (!isDone) return Outcome.UNKNOWN;
    try {
      return (await isDone()) ? Outcome.DONE : Outcome.NOT_DONE;
    } catch (error) {
      this.log(name, error, { message: 'Cannot find out what became of a lost answer' });
      return Outcome.UNKNOWN;
    }
  }

  private async during<T>(work: () => Promise<T>): Promise<T> {
    const write = {};
    this.fWrites.add(write);
    this.show();
    try {
      return await work();
    } finally {
      if (this.fWrites.delete(write)) this.show();
    }
  }

  private async finish<T>(
    name: string,
    load: Load,
    ask: () => Promise<T>,
    take: (answer: T) => void,
    { onError, ...words }: LoadOptions,
  ): Promise<void> {
    const isLatest = () => this.fLoads.get(name) === load;
    let tell: (() => void) | undefined;
    try {
      const answer = await ask();
      if (isLatest()) take(answer);
      if (isLatest()) this.fFailed.delete(name);
    } catch (error) {
      this.log(name, error, words);
      if (isLatest() && load.isShown) this.fFailed.add(name);
      tell = () => onError?.(error);
    }
    if (!isLatest()) return this.fLoads.get(name)?.end;
    this.fLoads.delete(name);
    this.show();
    tell?.();
  }

  private show(): void {
    const isLoading = this.fWrites.size > 0 || [...this.fLoads.values()].some(({ isShown }) => isShown);
    this.fShow({ isLoading, isError: this.fFailed.size > 0 });
  }

  private log(name: string, error: unknown, { tag, message = 'Request failed', level = 'warn' }: LogWords): void {
    const fullName = /[:.]/.test(name) ? name : `${nameOf(this.fService)}.${name}`;
    this.fService.gLogger[level](tag ?? fullName, message, error);
  }
}
