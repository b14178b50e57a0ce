import { Korvo } from '@/framework/identifiers';
import { Container, inject, type ContainerLoader } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';

/** Modules whose default export binds the services of one chunk, by the chunk's name. */
export type ChunkMap = Record<string, () => Promise<{ default: ContainerLoader }>>;

/** Loads the code of named groups of services when a feature first asks for it. */
export class AsyncContainerLoader {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private fChunks: ChunkMap = {};
  private readonly fLoads = new Map<string, Promise<void>>();

  use(chunks: ChunkMap): void {
    this.fChunks = chunks;
  }

  /** Completes in any case; a chunk that failed is loaded again by the next request. */
  async loadChunk(name: string, flush = true): Promise<void> {
    if (!(name in this.fChunks)) {
      this.gLogger.warn('ContainerLoader', `Trying to load chunk not defined in IOC configuration: ${name}`);
      return;
    }
    const load = this.fLoads.get(name) ?? this.load(name, flush);
    this.fLoads.set(name, load);
    await load;
  }

  private async load(name: string, flush: boolean): Promise<void> {
    try {
      const { default: loader } = await this.fChunks[name]();
      const known = this.gContainer.servicesKeys.length;
      this.gContainer.expand(loader, flush);
      const count = this.gContainer.servicesKeys.length - known;
      this.gLogger.debug('AsyncContainerLoader', `Loaded asynchronous IOC chunk: ${name} with ${count} services.`);
    } catch (error) {
      this.fLoads.delete(name);
      this.gLogger.error('AsyncContainerLoader', `Cannot load dynamic IOC chunk: ${name}`, error);
    }
  }
}
