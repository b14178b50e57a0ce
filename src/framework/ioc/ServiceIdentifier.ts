declare const serviceType: unique symbol;

/**
 * The key under which the container keeps one service.
 *
 * The text is a description for messages; two identifiers made from the same text are two keys.
 * The type parameter is what the container gives back for the key.
 */
export interface ServiceIdentifier<T> {
  readonly description: string;
  readonly [serviceType]?: T;
}

class Identifier {
  constructor(readonly description: string) {}
}

export function createServiceIdentifier<T>(description: string): ServiceIdentifier<T> {
  return Object.freeze(new Identifier(description)) as ServiceIdentifier<T>;
}

export function isServiceIdentifier(key: unknown): key is ServiceIdentifier<unknown> {
  return key instanceof Identifier;
}
