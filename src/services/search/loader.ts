/*
 * Connects the search identifiers with their classes. The container has to go through this before
 * a search service is asked for.
 */
import type { Container } from '@/framework/ioc';
import { Search } from './identifiers';
import { SearchCensoredService } from './SearchCensoredService';
import { SearchRepository } from './SearchRepository';
import { SearchService } from './SearchService';
import { SearchSuggesterRepository } from './SearchSuggesterRepository';

export function searchLoader(container: Container): void {
  container.bind(Search.SearchCensoredService, SearchCensoredService);
  // The base repository and its subclass are bound separately, so asking for one doesn't give the
  // other.
  container.bind(Search.SearchRepository, SearchRepository);
  container.bind(Search.SearchService, SearchService);
  container.bind(Search.SearchSuggesterRepository, SearchSuggesterRepository);
}
