import { inputMasks, type InputMask } from './inputMasks';

/** The input masks by name; `applyMask` puts one on a field. */
export class MaskService {
  private fMasks = inputMasks;

  /** Takes another table in place of the Polish one. */
  use(masks: Record<string, InputMask>): void {
    this.fMasks = masks;
  }

  /** Null for a field that has a name but no mask. */
  getMask(name: string): InputMask | null {
    return this.fMasks[name] ?? null;
  }

  /** How many digits the mask takes. */
  maskLength(name: string): number {
    return [this.getMask(name)?.mask ?? ''].flat()[0].replace(/[^9]/g, '').length;
  }
}
