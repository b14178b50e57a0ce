import { chunks } from '@/Apps/TKZ0026M01/start/chunks';
import { configureContainer } from '@/Apps/TKZ0026M01/start/configureContainer';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';

/** For a `….shop.demo.vue`: all services of the application, which talk to the sandbox. */
export async function shopContainer(): Promise<Container> {
  const container = await configureContainer();
  await container.get(Korvo.AsyncContainerLoader).require(Object.keys(chunks));
  return container;
}
