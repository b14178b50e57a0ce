import { Korvo } from '@/framework/identifiers';
import { Container, inject, type ContainerLoader } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { loadOnline } from '@/framework/utils/requests/loadOnline';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { ChunkFailedEvent } from './events';
import { isCodeGone } from './isCodeGone';

export interface Chunk {
  /** Fetches the code that binds the chunk's services. Without it the chunk is a name for what it needs. */
  services?: () => Promise<ContainerLoader>;
  /** The dictionaries that its services and components read. */
  texts?: string[];
  /** The chunks that come with it. They may need it in turn. */
  needs?: string[];
  /** Any component that is loaded on demand may rely on it, unless the component belongs to a chunk that it needs itself. */
  isForComponents?: boolean;
}

/** By name. Chunks that arrive together are bound in the order in which they stand here. */
export type ChunkMap = Record<string, Chunk>;

const TAG = 'AsyncContainerLoader';

/** The chunks of those names with all that they need, in the order of the map. */
export function withNeeds(chunks: ChunkMap, names: readonly string[]): string[] {
  const all = new Set(names);
  for (const name of all) for (const need of chunks[name]?.needs ?? []) all.add(need);
  return Object.keys(chunks).filter((name) => all.has(name));
}

/** Loads named groups of services with their texts when a feature first asks for them. */
export class AsyncContainerLoader {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private fChunks: ChunkMap = {};
  private readonly fFetches = new SharedRequests<ContainerLoader | undefined>();
  @Reactive() private fLoaded = new Set<string>();

  use(chunks: ChunkMap): void {
    this.fChunks = chunks;
  }

  /** Whatever shows the answer is drawn again when the chunk arrives. */
  isLoaded(name: string): boolean {
    return this.fLoaded.has(name);
  }

  /** For whoever can go on without the chunk: completes in any case, and the next request tries again. */
  async loadChunk(name: string, flush = true): Promise<void> {
    if (this.isLoaded(name)) return this.gLogger.debug(TAG, `Skipping already loaded IOC chunk: ${name}`);
    if (!(name in this.fChunks)) {
      return this.gLogger.warn('ContainerLoader', `Trying to load chunk not defined in IOC configuration: ${name}`);
    }
    try {
      await this.load([name], flush);
    } catch (error) {
      // Being without a network is no fault of the application.
      this.gLogger[navigator.onLine ? 'error' : 'warn'](TAG, `Cannot load dynamic IOC chunk: ${name}`, error);
    }
  }

  /** Has the code and texts of a chunk there by the time that it is loaded. */
  fetchAhead(name: string): void {
    // Without a network they come later.
    this.fFetches.run(name, () => this.fetch(this.fChunks[name])).catch(() => undefined);
  }

  /**
   * For what the customer has asked for: loads the chunks beside the component that needs them, and gives that code.
   * Waits for a network that is away. Any other failure is told to the customer and to the caller, or to the caller
   * alone where nobody has asked yet.
   */
  async require<T = void>(names: readonly string[], code?: () => Promise<T>, isAhead = false): Promise<T> {
    const all = code ? [...names, ...this.forComponentsOf(names)] : names;
    try {
      // The chunks first: the styles of a screen stand behind those of the kit, which they change.
      const [, loaded] = await loadOnline(() => Promise.all([this.load(all, true), code?.()]));
      return loaded as T;
    } catch (error) {
      if (!isAhead) void this.tellOfFailure(error);
      throw error;
    }
  }

  private async tellOfFailure(error: unknown): Promise<void> {
    const isGone = await isCodeGone(error);
    this.gContainer.get(Korvo.Events).publish(ChunkFailedEvent, { isGone });
  }

  private forComponentsOf(names: readonly string[]): string[] {
    return Object.keys(this.fChunks).filter((chunk) => {
      if (!this.fChunks[chunk].isForComponents) return false;
      const needed = withNeeds(this.fChunks, [chunk]);
      return names.length === 0 || !names.every((name) => needed.includes(name));
    });
  }

  private async load(names: readonly string[], flush: boolean): Promise<void> {
    const missing = withNeeds(this.fChunks, names).filter((name) => !this.isLoaded(name));
    if (missing.length === 0) return;
    const loaders = await Promise.all(
      missing.map((name) => this.fFetches.run(name, () => this.fetch(this.fChunks[name]))),
    );

    // From here on nothing waits, so no service meets half of what it needs.
    const binders = missing.map((name, index) => () => this.bind(name, loaders[index]));
    this.gContainer.expand(binders, false);
    if (!flush) return;
    try {
      this.gContainer.flushQueue();
    } catch (error) {
      // Asking again wouldn't help these, and the others work.
      this.gLogger.error(TAG, `Cannot create all services of: ${missing.join(', ')}`, error);
    }
  }

  private bind(name: string, loader?: ContainerLoader): void {
    if (this.isLoaded(name)) return;
    const known = this.gContainer.servicesKeys.length;
    loader?.(this.gContainer);
    this.fLoaded.add(name);
    const count = this.gContainer.servicesKeys.length - known;
    this.gLogger.debug(TAG, `Loaded asynchronous IOC chunk: ${name} with ${count} services.`);
  }

  private async fetch({ services, texts = [] }: Chunk): Promise<ContainerLoader | undefined> {
    const dictionaries = texts.map((name) => this.gContainer.get(Korvo.TranslationService).loadChunk(name));
    const [loader] = await Promise.all([services?.(), ...dictionaries]);
    return loader;
  }
}
