import { reactive, shallowReactive } from 'vue';

/** One property that takes part in a saved state. */
export interface StateProperty {
  readonly serviceKey: string;
  readonly propertyName: string;
  readonly initialSnapshot: unknown;
}

type Holder = Record<string, unknown>;

const holders = new WeakMap<object, Holder>();
const observables = new WeakMap<object, StateProperty[]>();
const classesWithState = new WeakSet<object>();

/** The properties of the object that are marked `Serializable` and were given a value. */
export function statePropertiesOf(instance: object): readonly StateProperty[] {
  return observables.get(instance) ?? [];
}

/** True when the class or one of its base classes has a state property. */
export function hasStateProperties(type: { prototype: unknown }): boolean {
  for (let proto = type.prototype as object | null; proto; proto = Object.getPrototypeOf(proto)) {
    if (classesWithState.has(proto)) return true;
  }
  return false;
}

/** Whatever shows a part of the property is rendered again when that part changes. */
export function Reactive() {
  return (target: object, propertyName: string): void => defineStateProperty(target, propertyName);
}

/** A reactive property that is saved and restored under the key. */
export function Serializable(serviceKey: string) {
  return (target: object, propertyName: string): void => defineStateProperty(target, propertyName, serviceKey);
}

function defineStateProperty(target: object, propertyName: string, serviceKey?: string): void {
  classesWithState.add(target);
  Object.defineProperty(target, propertyName, {
    configurable: true,
    enumerable: true,
    get(this: object) {
      return holderOf(this)[propertyName];
    },
    set(this: object, value: unknown) {
      const holder = holderOf(this);
      if (serviceKey !== undefined && !(propertyName in holder)) {
        const known = observables.get(this) ?? [];
        known.push({ serviceKey, propertyName, initialSnapshot: snapshot(value) });
        observables.set(this, known);
      }
      holder[propertyName] = typeof value === 'object' && value !== null ? reactive(value) : value;
    },
  });
}

function holderOf(instance: object): Holder {
  let holder = holders.get(instance);
  if (!holder) {
    holder = shallowReactive<Holder>({});
    holders.set(instance, holder);
  }
  return holder;
}

/** State holds plain data; what can't be copied is no state and starts as undefined. */
function snapshot(value: unknown): unknown {
  try {
    return value === undefined ? undefined : JSON.parse(JSON.stringify(value));
  } catch {
    return undefined;
  }
}
