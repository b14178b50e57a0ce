import type { Later } from '@/framework/app/injectLater';

type Method = (...args: never[]) => unknown;

/** A service's method as a plain function, which fetches the service's chunk when it is first called. */
export function onCall<Name extends string, Service extends Record<Name, Method>>(service: Later<Service>, name: Name) {
  return async (...args: Parameters<Service[Name]>) =>
    (await (await service.get())[name](...args)) as Awaited<ReturnType<Service[Name]>>;
}
