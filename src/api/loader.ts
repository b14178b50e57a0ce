import type { Container } from '@/framework/ioc';
import { OndrelApiGQLService } from './graphql/OndrelApiGQLService';
import { OndrelCacheService } from './graphql/OndrelCacheService';
import { Ondrel } from './identifiers';

export function apiLoader(container: Container): void {
  container.bind(Ondrel.OndrelHashService, OndrelCacheService);
  container.bind(Ondrel.OndrelApiGQLService, OndrelApiGQLService);
}
