import type { GQLArguments } from './GQLUtils';
import { type GQLSelection, mergeSelections } from './selection';

/** A block's name, also with the parameters of the block. */
export type GQLBlock<Name extends string = string> = Name | readonly [block: Name, params: GQLArguments];

/** Builds what one block adds to the selection, from the caller's parameters and the block's own. */
export type GQLBlockBuilder<Params> = (params: Partial<Params>, blockParams: GQLArguments) => GQLSelection;

/** Puts a selection together from named blocks, so that no caller writes field names. */
export abstract class GQLCollectionGenerator<Name extends string, Params extends object> {
  protected abstract readonly blockMap: Readonly<Record<Name, GQLBlockBuilder<Params>>>;

  collection(blocks: readonly GQLBlock<Name>[], params: Partial<Params> = {}): GQLSelection {
    return blocks.reduce<GQLSelection>((selection, item) => {
      const { block, params: blockParams } = this.getBlockData(item);
      return mergeSelections(selection, this.blockMap[block](params, blockParams));
    }, {});
  }

  getBlockData(item: GQLBlock<Name>): { block: Name; params: GQLArguments } {
    return typeof item === 'string' ? { block: item, params: {} } : { block: item[0], params: item[1] };
  }
}
