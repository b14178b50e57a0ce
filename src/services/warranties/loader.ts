/*
 * Binds each key of `Warranties` to the class that implements it. The classes are imported here as
 * values, unlike in the identifiers, so importing this module brings in their code. A key added to
 * `Warranties` needs a binding here too, as the type of the key alone gives the container nothing
 * to create.
 */
import type { Container } from '@/framework/ioc';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import { Warranties } from './identifiers';
import { LineWarrantiesService } from './LineWarrantiesService';
import { WarrantiesGroupsRepository } from './WarrantiesGroupsRepository';
import { WarrantiesGroupsService } from './WarrantiesGroupsService';
import { WarrantiesService } from './WarrantiesService';
import { WarrantiesV2Repository } from './WarrantiesV2Repository';
import { WarrantiesV2Service } from './WarrantiesV2Service';

export function warrantiesLoader(container: Container): void {
  container.bind(Warranties.WarrantiesV2Repository, WarrantiesV2Repository);
  container.bind(Warranties.WarrantiesGroupsRepository, WarrantiesGroupsRepository);
  container.bind(Warranties.WarrantiesService, WarrantiesService);
  container.bind(Warranties.WarrantiesV2Service, WarrantiesV2Service);
  container.bind(Warranties.WarrantiesGroupsService, WarrantiesGroupsService);
  container.bind(Warranties.LineWarrantiesService, LineWarrantiesService);
  container.bind(Warranties.CheckoutWarrantyDrawerService, ModalVisibilityService);
}
