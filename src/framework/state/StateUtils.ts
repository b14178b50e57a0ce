import { objectDiff } from '@/framework/utils/objects/objectDiff';
import { isRecord } from '@/framework/utils/objects/records';
import { shallowMerge } from '@/framework/utils/objects/shallowMerge';
import { initialSnapshotOf, statePropertiesOf } from './stateProperties';

/** Values of state properties by their keys. */
export type State = Record<string, unknown>;

/** Moves the `Serializable` properties of one object into a state and back. */
export class StateUtils {
  /** Adds what has changed since the object was made. */
  serializeObject(instance: object, state: State): void {
    for (const { key, propertyName } of keyedProperties(instance)) {
      const changed = objectDiff(initialSnapshotOf(instance, propertyName), (instance as State)[propertyName]);
      if (changed === undefined || (isRecord(changed) && Object.keys(changed).length === 0)) continue;
      if (key in state) throw new Error(`StateUtils::serializeService() - duplicate @Serializable() keys:${key}`);
      state[key] = changed;
    }
  }

  unserializeState(instance: object, state: State): void {
    for (const { key, propertyName } of keyedProperties(instance)) {
      if (state[key]) (instance as State)[propertyName] = shallowMerge((instance as State)[propertyName], state[key]);
    }
  }
}

/** There are many components of one class, so theirs carry their id. */
function keyedProperties(instance: object) {
  return statePropertiesOf(instance).map(({ serviceKey, propertyName }) => {
    const { uid } = instance as { uid?: string };
    return { key: uid ? `${serviceKey}-${uid}` : serviceKey, propertyName };
  });
}
