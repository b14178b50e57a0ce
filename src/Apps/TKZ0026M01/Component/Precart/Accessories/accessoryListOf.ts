import type { BaseComponent } from '@/framework/components';
import type { ProductMenuService } from '@/services/productPage/screen/ProductMenuService';

/** What analytics call the list that an accessory is shown in. */
export function accessoryListOf(part: BaseComponent, menu: ProductMenuService | null): string {
  return (part.getContextData({ deep: true }).list as string | undefined) || menu?.state.gtmTabList || 'Akcesoria';
}
