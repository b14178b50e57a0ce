import type { Container } from '@/framework/ioc';
import { HomePageService } from './HomePageService';
import { Home } from './identifiers';

export function homeLoader(container: Container): void {
  container.bind(Home.HomePageService, HomePageService);
}
