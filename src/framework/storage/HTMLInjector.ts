export interface HTMLInjection {
  id: string;
  content: string;
}

/** Collects snippets for the head and the body of a page, each once. It puts none into the page itself. */
export class HTMLInjector {
  private readonly fInjections = new Map<string, HTMLInjection>();

  /** Whoever has a newer snippet removes the old one first. */
  inject(injection: HTMLInjection): void {
    if (this.has(injection.id)) throw new Error('HTMLInjector: Trying to inject same data twice.');
    this.fInjections.set(injection.id, injection);
  }

  has(id: string): boolean {
    return this.fInjections.has(id);
  }

  remove(id: string): void {
    this.fInjections.delete(id);
  }

  getAllInjections(): HTMLInjection[] {
    return [...this.fInjections.values()];
  }

  clearInjections(): void {
    this.fInjections.clear();
  }
}
