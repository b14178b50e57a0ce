import type { ServiceIdentifier } from './ServiceIdentifier';

/** What the container made an object for. */
export const identifierOf = new WeakMap<object, ServiceIdentifier<unknown>>();

/**
 * What the log calls an object. A build shortens the names of classes, so a service goes by the last word of its
 * identifier: "Cart:CartService" is CartService.
 */
export function nameOf(object: object): string {
  return identifierOf.get(object)?.description.match(/\w+$/)?.[0] ?? object.constructor.name;
}
