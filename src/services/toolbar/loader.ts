/*
 * Binds the classes of the developer tools to their identifiers in the container it is given. It
 * imports each class as a value, so whichever chunk holds this function also holds the tools;
 * importing it eagerly from the start would load them for everybody. The function has to run
 * before anything asks the container for one of these identifiers.
 */
import type { Container } from '@/framework/ioc';
import { ToolbarApiFiltersService } from './api/ToolbarApiFiltersService';
import { CartDebugService, PromotionDebugService, ServicesDebugService } from './cart/debugServices';
import { ToolbarDebugRepository } from './cart/ToolbarDebugRepository';
import { ToolbarDataLayerIndexDBService } from './dataLayer/ToolbarDataLayerIndexDBService';
import { ToolbarDatalayerSearchService } from './dataLayer/ToolbarDatalayerSearchService';
import { ToolbarDatalayerService } from './dataLayer/ToolbarDatalayerService';
import { EditorDirectContentService } from './editor/EditorDirectContentService';
import { ToolbarEditorService } from './editor/ToolbarEditorService';
import { Toolbar } from './identifiers';
import { ToolbarLogFiltersService } from './log/ToolbarLogFiltersService';
import { ToolbarReqHttpService } from './request/ToolbarReqHttpService';
import { ToolbarRequestGraphqlService } from './request/ToolbarRequestGraphqlService';
import { ToolbarRequestService } from './request/ToolbarRequestService';
import { ToolbarStateService } from './state/ToolbarStateService';
import { ToolbarMobileFeatureFlagsService } from './ToolbarMobileFeatureFlagsService';

/** What only developers load. */
export function toolbarLoader(container: Container): void {
  // A new tool needs an identifier in `Toolbar` and a line here; the identifier alone gives the
  // container nothing to create.
  container.bind(Toolbar.ToolbarApiFiltersService, ToolbarApiFiltersService);
  container.bind(Toolbar.ToolbarDebugRepository, ToolbarDebugRepository);
  container.bind(Toolbar.CartDebugService, CartDebugService);
  container.bind(Toolbar.ServicesDebugService, ServicesDebugService);
  container.bind(Toolbar.PromotionDebugService, PromotionDebugService);
  // The identifier is spelled "Datalayer" and the class "DataLayer", so a search for one that
  // minds the case misses the other.
  container.bind(Toolbar.ToolbarDatalayerIndexDBService, ToolbarDataLayerIndexDBService);
  container.bind(Toolbar.ToolbarDatalayerSearchService, ToolbarDatalayerSearchService);
  container.bind(Toolbar.ToolbarDatalayerService, ToolbarDatalayerService);
  container.bind(Toolbar.EditorDirectContentService, EditorDirectContentService);
  container.bind(Toolbar.ToolbarEditorService, ToolbarEditorService);
  container.bind(Toolbar.ToolbarLogFiltersService, ToolbarLogFiltersService);
  container.bind(Toolbar.ToolbarReqHttpService, ToolbarReqHttpService);
  container.bind(Toolbar.ToolbarRequestGraphqlService, ToolbarRequestGraphqlService);
  container.bind(Toolbar.ToolbarRequestService, ToolbarRequestService);
  container.bind(Toolbar.ToolbarStateService, ToolbarStateService);
  // This service and the filters above are bound like the rest, although ToolbarService itself
  // isn't bound here.
  container.bind(Toolbar.ToolbarMobileFeatureFlagsService, ToolbarMobileFeatureFlagsService);
}
