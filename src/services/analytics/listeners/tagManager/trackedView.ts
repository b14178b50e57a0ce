import type { MainTabsService } from '@/services/navigation/MainTabsService';
import type { TrackedView } from '../../records';

/** What the screen in front says of itself. A screen whose root is another component is that one's parent. */
export function readTrackedView<K extends keyof TrackedView>(tabs: MainTabsService, member: K): TrackedView[K] {
  const page = tabs.getViewStackForActiveTab()?.getCurrentViewInstance();
  return (page as TrackedView | undefined)?.[member] ?? (page?.getParent() as TrackedView | undefined)?.[member];
}
