import type { Container } from '@/framework/ioc';
import { HighlightedServicesService } from './HighlightedServicesService';
import { ProductServices } from './identifiers';
import { ServicesService } from './ServicesService';
import { ServicesV2Service } from './ServicesV2Service';

/** For the container of one product page, so that what is ticked there stays there. */
export function bindPageServices(container: Container): void {
  container.bind(ProductServices.ServicesService, ServicesService);
  container.bind(ProductServices.ServicesV2Service, ServicesV2Service);
  container.bind(ProductServices.HighlightedServicesService, HighlightedServicesService);
}
