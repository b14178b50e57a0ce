import { createServiceIdentifier } from '@/framework/ioc';
import type { HomePageService } from './HomePageService';

export const Home = {
  HomePageService: createServiceIdentifier<HomePageService>('TKZ0026M01:HomePageService'),
};
