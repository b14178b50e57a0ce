import { Reactive } from '@/framework/state/stateProperties';

/** Pages that an editor looks at before the shop has them. */
export class EditorDirectContentService {
  @Reactive() private readonly fState = { content: [] as string[] };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  setContent(documents: string[]): void {
    this.fState.content = documents;
  }

  clearContent(): void {
    this.setContent([]);
  }
}
