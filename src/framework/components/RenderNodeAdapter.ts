import type { ComponentPublicInstance, VNode } from 'vue';

/** What a component may ask about a node of its slot, without knowing how the framework keeps it. */
export class RenderNodeAdapter {
  constructor(
    private readonly fNode: VNode,
    /** The component whose slot it is */
    readonly context?: ComponentPublicInstance,
  ) {}

  /** The name of the element or of the component; a text has none. */
  get tag(): string | undefined {
    const { type } = this.fNode;
    return typeof type === 'string' ? type : (type as { name?: string }).name;
  }

  get key(): VNode['key'] {
    return this.fNode.key;
  }

  /** What a mounted component was given and doesn't declare */
  get attrs(): Record<string, unknown> {
    return this.fNode.component?.attrs ?? {};
  }

  /** All that the node was given */
  get data(): { attrs: Record<string, unknown> } {
    return { attrs: { ...this.fNode.props } };
  }

  get children(): VNode['children'] {
    return this.fNode.children;
  }

  get text(): string | undefined {
    return typeof this.children === 'string' ? this.children : undefined;
  }

  /** A slot that is drawn without a frame begins behind the mark that stands for its component. */
  get elm(): Node | null {
    return this.context ? (this.context.$el as Element).nextElementSibling : (this.fNode.el as Node | null);
  }

  get componentInstance(): ComponentPublicInstance | undefined {
    return this.fNode.component?.proxy ?? undefined;
  }

  get parent(): ComponentPublicInstance | undefined {
    return this.componentInstance?.$parent ?? undefined;
  }
}
