import { reactive, shallowReactive } from 'vue';
import { classChain, perClass } from '@/framework/ioc/metadata';
import type { Class } from '@/framework/ioc';
import { isRecord } from '@/framework/utils/objects/records';

/** One property whose value developers and page scripts can look at. */
export interface StateProperty {
  readonly serviceKey: string;
  readonly propertyName: string;
}

type Holder = Record<string, unknown>;

const holders = new WeakMap<object, Holder>();
const snapshots = new WeakMap<object, Holder>();
const stateProperties = new WeakMap<Class, StateProperty[]>();

/** The properties that are marked `Serializable` in the object's class or its base classes. */
export function statePropertiesOf(instance: object): StateProperty[] {
  return propertiesOfClass(instance.constructor as Class);
}

const propertiesOfClass = perClass((type) => classChain(type).flatMap((link) => stateProperties.get(link) ?? []));

/** The value that a `Serializable` property was first given. */
export function initialSnapshotOf(instance: object, propertyName: string): unknown {
  return snapshots.get(instance)?.[propertyName];
}

/** Whatever shows a part of the property is rendered again when that part changes. */
export function Reactive() {
  return (target: object, propertyName: string): void => defineReactive(target, propertyName);
}

/** A reactive property that others can look up under the key, of the form "Cart:CartService.state". */
export function Serializable(serviceKey: string) {
  return (target: object, propertyName: string): void => {
    defineReactive(target, propertyName, (instance, value) => {
      const known = snapshots.get(instance) ?? {};
      if (!(propertyName in known)) snapshots.set(instance, { ...known, [propertyName]: copyOf(value) });
    });
    const type = target.constructor as Class;
    stateProperties.set(type, [...(stateProperties.get(type) ?? []), { serviceKey, propertyName }]);
  };
}

function defineReactive(
  target: object,
  propertyName: string,
  onSet?: (instance: object, value: unknown) => void,
): void {
  Object.defineProperty(target, propertyName, {
    configurable: true,
    enumerable: true,
    get(this: object) {
      return holderOf(this)[propertyName];
    },
    set(this: object, value: unknown) {
      onSet?.(this, value);
      holderOf(this)[propertyName] = typeof value === 'object' && value !== null ? reactive(value) : value;
    },
  });
}

/** Of the records and lists in it; objects of classes stay what they are. */
function copyOf(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(copyOf);
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, copyOf(field)]));
}

function holderOf(instance: object): Holder {
  let holder = holders.get(instance);
  if (!holder) {
    holder = shallowReactive<Holder>({});
    holders.set(instance, holder);
  }
  return holder;
}
