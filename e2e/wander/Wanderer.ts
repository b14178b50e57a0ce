import { expect, test, type Page } from '@playwright/test';
import { createSandbox, type Sandbox } from '../../sandbox';
import { chance, rngFor } from '../../sandbox/rng';
import { AT_THE_BANK } from './buyingMoves';
import { Diary } from './Diary';
import { Ledger } from './Ledger';
import { Mischief } from './mischief';
import { chooseMove } from './Move';
import { movesFor } from './moves';
import { Phone } from './Phone';
import { brokenRules, subjectsOf } from './rules';
import type { Screen } from './screen';

/** In seconds of the page's clock: longer than the application waits for a bank. */
const LONGEST_WAIT = 240;
/** How often the customer goes on while a slow request is on its way. */
const IMPATIENCE = 0.4;
/** The application logs what the network does to it. These nobody caught, or they are faults of its own code. */
const UNCAUGHT = /^\[ERROR\]\[(AppRunner|Events)\]|(Type|Reference|Range|Syntax)Error(?!: Failed to fetch)/;

/** With addresses that tell whose they are. */
export function openShop(): Sandbox {
  const sandbox = createSandbox();
  for (const { id, addresses } of Object.values(sandbox.world.customers)) {
    for (const address of addresses) address.house = String(id);
  }
  return sandbox;
}

/**
 * A customer who shops at random on a poor network. The same seed makes the same choices, but which requests an
 * expiring token meets depends on the order in which they arrive: a long walk may need a second try to be repeated.
 */
export class Wanderer {
  readonly diary: Diary;
  /** The sandbox as the application meets it. */
  readonly platform: Sandbox;
  private readonly fLedger: Ledger;
  private readonly fMischief: Mischief;
  private readonly fPhone: Phone;
  private fScreen!: Screen;
  private readonly fKey: string;

  constructor(
    page: Page,
    private readonly fSeed: number,
    regulars: string[],
    other?: Wanderer,
    takePhone = (sandbox: Sandbox) => new Phone(page, sandbox),
  ) {
    this.fLedger = new Ledger(other?.fLedger.sandbox ?? openShop(), regulars, other?.fLedger.shared);
    const { sandbox, uncaught } = this.fLedger;
    this.diary = other?.diary ?? new Diary(fSeed, sandbox);
    this.fKey = other ? 'other phone' : 'phone';
    this.fPhone = takePhone(sandbox);
    this.fMischief = new Mischief(fSeed, sandbox, (exchange) => {
      this.fLedger.noteExchange(exchange);
      this.diary.noteExchange(exchange);
    });
    this.platform = { ...sandbox, fetch: (request) => this.fMischief.fetch(request as Request) };
    page.on('pageerror', (error) => uncaught.push(error.stack || error.message));
    page.on('console', (message) => {
      if (/^\[ERROR\](?!\[OndrelApi)/.test(message.text())) this.diary.noteLogged(message.text());
      if (['error', 'warning'].includes(message.type()) && UNCAUGHT.test(message.text())) uncaught.push(message.text());
    });
  }

  start(url: string): Promise<void> {
    return this.orTell(async () => {
      await this.fPhone.start(url, test.info().project.use.headless === false);
      await this.comeToRest(false);
    });
  }

  /** Fails with the seed, the step and the last moves when a rule is broken. */
  step(): Promise<void> {
    return this.orTell(() => this.move());
  }

  private async orTell(act: () => Promise<void>): Promise<void> {
    try {
      await act();
    } catch (error) {
      await this.fPhone.lightUp();
      throw new Error(`${(error as Error).message}\n\n${this.diary.lastMoves()}`, { cause: error });
    }
  }

  private async move(): Promise<void> {
    const step = this.diary.steps + 1;
    const rng = rngFor(this.fSeed, step);
    const turn = { screen: this.fScreen, phone: this.fPhone, ledger: this.fLedger, rng };
    const move = this.fPhone.window ? AT_THE_BANK : chooseMove(movesFor(this.fSeed), turn);
    this.fMischief.beginStep(step);
    this.fPhone.touched = [];
    this.fLedger.beginMove();
    this.diary.noteMove(move.name, `${this.fKey}: ${this.fScreen.title}`, this.fPhone.touched);
    await move.make(turn);
    await this.comeToRest(chance(turn.rng, IMPATIENCE));
  }

  private async comeToRest(isImpatient: boolean): Promise<void> {
    this.fScreen = await this.fPhone.wait(1);
    if (isImpatient && this.fScreen.slowRequests > 0) return;
    for (let waited = 0, seconds = 1; this.isWorking() && waited < LONGEST_WAIT; seconds = Math.min(seconds * 2, 16)) {
      this.fScreen = await this.fPhone.wait(seconds);
      waited += seconds;
    }
    if (this.fPhone.window) return;
    if (brokenRules(this.fScreen, this.fLedger).length > 0) await this.insist();
    this.diary.noteChecked(subjectsOf(this.fScreen, this.fLedger));
    this.fLedger.closeTaps();
  }

  private isWorking(): boolean {
    const { slowRequests, loaders, isTouchable, isBlank } = this.fScreen;
    return !this.fPhone.window && (slowRequests > 0 || loaders.length > 0 || !isTouchable || isBlank);
  }

  /** The page's clock knows nothing of sockets, frames and windows: a rule is broken when it stays so. */
  private async insist(): Promise<void> {
    const findings = async () => {
      this.fScreen = await this.fPhone.wait(0);
      return brokenRules(this.fScreen, this.fLedger).join('\n');
    };
    await expect
      .poll(findings, { timeout: 10_000 })
      .toBe('')
      .catch(async () => {
        const lasting = await findings();
        if (lasting) throw new Error(lasting);
      });
  }
}
