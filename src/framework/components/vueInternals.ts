import type { ComponentInternalInstance, ComponentPublicInstance, DirectiveBinding, VNode } from 'vue';

// All that the application uses of Vue beyond what Vue documents. After an update of Vue, vueInternals.test.ts
// says which of these no longer holds.

/** What a template reads by name besides data and inputs. */
type Context = Record<string, unknown>;

interface Internals extends ComponentInternalInstance {
  ctx: Context;
  /** Where each name was found when a template first read it. */
  accessCache: Record<string, number>;
}

/** Vue's mark for a name that stands in the context. */
const IN_CONTEXT = 4;

const internalsOf = (host: ComponentPublicInstance) => host.$ as Internals;

/** The names that the templates of one class read, ready for all its components. */
export interface TemplateMembers {
  readonly members: object;
  readonly places: Record<string, number>;
}

/** The getters of `members` are called with the context, which holds what `setContext` has put there. */
export function templateMembers(members: object): TemplateMembers {
  const places = Object.create(null) as Record<string, number>;
  for (const name of Object.keys(members)) places[name] = IN_CONTEXT;
  return { members, places };
}

/** Gives the component what its class has prepared, without a property for each name, and its own values. */
export function setContext(host: ComponentPublicInstance, { members, places }: TemplateMembers, own: object): void {
  const internals = internalsOf(host);
  Object.setPrototypeOf(internals.ctx, members);
  internals.accessCache = Object.create(places) as Record<string, number>;
  Object.assign(internals.ctx, own);
}

/** Lets `also` send more events with one that the template or the class sends. */
export function beforeEmit(
  host: ComponentPublicInstance,
  also: (emit: ComponentInternalInstance['emit'], name: string, args: unknown[]) => void,
): void {
  const internals = internalsOf(host);
  const { emit } = internals;
  internals.emit = (name: string, ...args: unknown[]) => {
    also(emit, name, args);
    emit(name, ...args);
  };
}

/** What was provided to the whole application, also for directives, which can't inject. */
export const providedToAll = (instance: DirectiveBinding['instance'], key: string): unknown =>
  instance?.$.appContext.provides[key];

/** The component whose template holds the element or component. */
export const ownerOf = (node: VNode) => (node as { ctx?: ComponentInternalInstance | null }).ctx ?? undefined;

/** What the component has drawn. */
export const drawnBy = (host: ComponentPublicInstance): VNode => internalsOf(host).subTree;

/** The mark by which the scoped styles of the component's parent reach its element. */
export const scopeOf = (host: ComponentPublicInstance): string | null => internalsOf(host).vnode.scopeId;
