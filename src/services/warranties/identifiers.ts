/*
 * Gives the keys under which the container holds the warranty services and repositories. Each key
 * carries the type of what it stands for, so `container.get` returns a typed service. The classes
 * are imported as types only, so using a key doesn't load their code; `warrantiesLoader` ties the
 * two together.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import type { LineWarrantiesService } from './LineWarrantiesService';
import type { WarrantiesGroupsRepository } from './WarrantiesGroupsRepository';
import type { WarrantiesGroupsService } from './WarrantiesGroupsService';
import type { WarrantiesService } from './WarrantiesService';
import type { WarrantiesV2Repository } from './WarrantiesV2Repository';
import type { WarrantiesV2Service } from './WarrantiesV2Service';

/**
 * The drawer has a key of its own although its class is the general `ModalVisibilityService`, so
 * it can be asked for apart from other uses of that class.
 */
export const Warranties = {
  CheckoutWarrantyDrawerService: createServiceIdentifier<ModalVisibilityService>(
    'TKZ0026M01:CheckoutWarrantyDrawerService',
  ),
  LineWarrantiesService: createServiceIdentifier<LineWarrantiesService>('TKZ0026M01:LineWarrantiesService'),
  WarrantiesGroupsRepository: createServiceIdentifier<WarrantiesGroupsRepository>(
    'TKZ0026A00:$WarrantiesGroupsRepository',
  ),
  /** The first generation. */
  WarrantiesGroupsService: createServiceIdentifier<WarrantiesGroupsService>('TKZ0026A00:WarrantiesGroupsService'),
  /** The one that screens use. */
  WarrantiesService: createServiceIdentifier<WarrantiesService>('TKZ0026A00:WarrantiesService'),
  WarrantiesV2Repository: createServiceIdentifier<WarrantiesV2Repository>('TKZ0026A00:$WarrantiesV2Repository'),
  /** For a screen with a single offer. */
  WarrantiesV2Service: createServiceIdentifier<WarrantiesV2Service>('TKZ0026A00:WarrantiesV2Service'),
};
