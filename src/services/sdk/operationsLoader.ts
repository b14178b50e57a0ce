/*
 * Ties the identifiers of the script-facing services to the classes that do their work, in the
 * container that the caller passes in. It has no state and returns nothing, so its whole effect is
 * on that container, and it has to run before one of these identifiers is asked for.
 */
import type { Container } from '@/framework/ioc';
import { EditorListsService } from './editor/EditorListsService';
import { EditorPagesRepository } from './editor/EditorPagesRepository';
import { EditorProductsService } from './editor/EditorProductsService';
import { SDK } from './identifiers';
import { SDKAnalyticsService } from './operations/SDKAnalyticsService';
import { SDKCartService } from './operations/SDKCartService';
import { SDKMobileAddToCartService } from './operations/SDKMobileAddToCartService';
import { SDKMobileViewService } from './operations/SDKMobileViewService';

/** The work behind the members of `Korvo` and `_editorApi`. */
export function sdkOperationsLoader(container: Container): void {
  // The classes are imported as values, so loading this module loads them all.
  container.bind(SDK.EditorListsService, EditorListsService);
  container.bind(SDK.EditorPagesRepository, EditorPagesRepository);
  container.bind(SDK.EditorProductsService, EditorProductsService);
  container.bind(SDK.SDKAnalyticsService, SDKAnalyticsService);
  container.bind(SDK.SDKCartService, SDKCartService);
  container.bind(SDK.SDKMobileAddToCartService, SDKMobileAddToCartService);
  container.bind(SDK.SDKMobileViewService, SDKMobileViewService);
}
