import type { Container } from '@/framework/ioc';
import { AdServerRepository } from '@/services/content/AdServerRepository';
import { Content } from '@/services/content/identifiers';
import { Menu } from '@/services/menu/identifiers';
import { MenuRepository } from '@/services/menu/MenuRepository';
import { FirstSectionsService } from './FirstSectionsService';
import { Home } from './identifiers';

export function homeStartLoader(container: Container): void {
  container.bind(Content.AdServerRepository, AdServerRepository);
  container.bind(Menu.MenuRepository, MenuRepository);
  container.bind(Home.FirstSectionsService, FirstSectionsService);
}
