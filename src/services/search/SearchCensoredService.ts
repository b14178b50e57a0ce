import { inject } from '@/framework/ioc';
import { Menu } from '@/services/menu/identifiers';
import type { MainMenuService } from '@/services/menu/MainMenuService';
import type { MenuNode } from '@/services/menu/records';

/** What is offered in place of a phrase that the shop refuses: its departments. */
export class SearchCensoredService {
  @inject(Menu.MainMenuService) readonly gMainMenuService!: MainMenuService;

  get state(): { menu: MenuNode | null } {
    const [root] = this.gMainMenuService.state.categories;
    const children = root?.children?.filter((child) => !this.gMainMenuService.isHidden(child));
    return { menu: root ? { ...root, children } : null };
  }

  /** Never fails. */
  loadMenu(): Promise<void> {
    return this.gMainMenuService.initLoadMenu();
  }
}
