import { createServiceIdentifier } from '@/framework/ioc';
import type { FirstSectionsService } from './FirstSectionsService';
import type { HomePageService } from './HomePageService';

export const Home = {
  FirstSectionsService: createServiceIdentifier<FirstSectionsService>('Home:FirstSectionsService'),
  HomePageService: createServiceIdentifier<HomePageService>('TKZ0026M01:HomePageService'),
};
