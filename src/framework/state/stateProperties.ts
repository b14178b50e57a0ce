import { reactive, shallowReactive } from 'vue';
import { classChain } from '@/framework/ioc/metadata';
import type { Class } from '@/framework/ioc';

/** One property whose value developers and page scripts can look at. */
export interface StateProperty {
  readonly serviceKey: string;
  readonly propertyName: string;
}

type Holder = Record<string, unknown>;

const holders = new WeakMap<object, Holder>();
const stateProperties = new WeakMap<Class, StateProperty[]>();

/** The properties that are marked `Serializable` in the object's class or its base classes. */
export function statePropertiesOf(instance: object): StateProperty[] {
  return classChain(instance.constructor as Class).flatMap((type) => stateProperties.get(type) ?? []);
}

/** Whatever shows a part of the property is rendered again when that part changes. */
export function Reactive() {
  return (target: object, propertyName: string): void => {
    Object.defineProperty(target, propertyName, {
      configurable: true,
      enumerable: true,
      get(this: object) {
        return holderOf(this)[propertyName];
      },
      set(this: object, value: unknown) {
        holderOf(this)[propertyName] = typeof value === 'object' && value !== null ? reactive(value) : value;
      },
    });
  };
}

/** A reactive property that others can look up under the key, of the form "Cart:CartService.state". */
export function Serializable(serviceKey: string) {
  return (target: object, propertyName: string): void => {
    Reactive()(target, propertyName);
    const type = target.constructor as Class;
    stateProperties.set(type, [...(stateProperties.get(type) ?? []), { serviceKey, propertyName }]);
  };
}

function holderOf(instance: object): Holder {
  let holder = holders.get(instance);
  if (!holder) {
    holder = shallowReactive<Holder>({});
    holders.set(instance, holder);
  }
  return holder;
}
