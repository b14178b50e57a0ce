/*
 * Creates the typed keys under which the container hands out the toolbar's services, so that
 * callers ask for a service by identifier and not by class. The service imports are type-only and
 * vanish at build time: code that uses an identifier doesn't pull the service's class into its own
 * chunk. The classes join in toolbarLoader, which imports them as values and binds them to these
 * keys. ToolbarApiMonitorService, ToolbarService and ToolbarEnvironments aren't bound there, so
 * whoever asks for one of them depends on a binding made elsewhere.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { ToolbarApiFiltersService } from './api/ToolbarApiFiltersService';
import type { ToolbarApiMonitorService } from './api/ToolbarApiMonitorService';
import type { CartDebugService, PromotionDebugService, ServicesDebugService } from './cart/debugServices';
import type { ToolbarDebugRepository } from './cart/ToolbarDebugRepository';
import type { ToolbarDataLayerIndexDBService } from './dataLayer/ToolbarDataLayerIndexDBService';
import type { ToolbarDatalayerSearchService } from './dataLayer/ToolbarDatalayerSearchService';
import type { ToolbarDatalayerService } from './dataLayer/ToolbarDatalayerService';
import type { EditorDirectContentService } from './editor/EditorDirectContentService';
import type { ToolbarEditorService } from './editor/ToolbarEditorService';
import type { ToolbarEnvironments } from './environments';
import type { ToolbarLogFiltersService } from './log/ToolbarLogFiltersService';
import type { ToolbarReqHttpService } from './request/ToolbarReqHttpService';
import type { ToolbarRequestGraphqlService } from './request/ToolbarRequestGraphqlService';
import type { ToolbarRequestService } from './request/ToolbarRequestService';
import type { ToolbarStateService } from './state/ToolbarStateService';
import type { ToolbarMobileFeatureFlagsService } from './ToolbarMobileFeatureFlagsService';
import type { ToolbarService } from './ToolbarService';

export const Toolbar = {
  /** Of the start. */
  ToolbarApiMonitorService: createServiceIdentifier<ToolbarApiMonitorService>('Korvo:ToolbarApiMonitorService'),
  /** Of the chunk "Base". All others are of the chunk "Toolbar". */
  ToolbarService: createServiceIdentifier<ToolbarService>('Korvo:ToolbarService'),

  CartDebugService: createServiceIdentifier<CartDebugService>('Korvo:CartDebugService'),
  EditorDirectContentService: createServiceIdentifier<EditorDirectContentService>('Editor:EditorDirectContentService'),
  PromotionDebugService: createServiceIdentifier<PromotionDebugService>('Korvo:PromotionDebugService'),
  ServicesDebugService: createServiceIdentifier<ServicesDebugService>('Korvo:ServicesDebugService'),
  ToolbarApiFiltersService: createServiceIdentifier<ToolbarApiFiltersService>('Korvo:ToolbarApiFiltersService'),
  ToolbarDatalayerIndexDBService: createServiceIdentifier<ToolbarDataLayerIndexDBService>(
    'Korvo:ToolbarDatalayerIndexDBService',
  ),
  ToolbarDatalayerSearchService: createServiceIdentifier<ToolbarDatalayerSearchService>(
    'Korvo:ToolbarDatalayerSearchService',
  ),
  ToolbarDatalayerService: createServiceIdentifier<ToolbarDatalayerService>('Korvo:ToolbarDatalayerService'),
  ToolbarDebugRepository: createServiceIdentifier<ToolbarDebugRepository>('Korvo:ToolbarDebugRepository'),
  ToolbarEditorService: createServiceIdentifier<ToolbarEditorService>('Korvo:ToolbarEditorService'),
  ToolbarEnvironments: createServiceIdentifier<ToolbarEnvironments>('Korvo:ToolbarEnvironments'),
  ToolbarLogFiltersService: createServiceIdentifier<ToolbarLogFiltersService>('Korvo:ToolbarLogFiltersService'),
  ToolbarMobileFeatureFlagsService: createServiceIdentifier<ToolbarMobileFeatureFlagsService>(
    'Korvo:ToolbarMobileFeatureFlagsService',
  ),
  ToolbarReqHttpService: createServiceIdentifier<ToolbarReqHttpService>('Korvo:ToolbarReqHttpService'),
  ToolbarRequestGraphqlService: createServiceIdentifier<ToolbarRequestGraphqlService>(
    'Korvo:ToolbarRequestGraphqlService',
  ),
  ToolbarRequestService: createServiceIdentifier<ToolbarRequestService>('Korvo:ToolbarRequestService'),
  ToolbarStateService: createServiceIdentifier<ToolbarStateService>('Korvo:ToolbarStateService'),
};
