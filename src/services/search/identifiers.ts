/*
 * Names the search services for injection. The classes are imported as types only, so a service
 * can import its identifiers without a cycle at run time.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { SearchCensoredService } from './SearchCensoredService';
import type { SearchRepository } from './SearchRepository';
import type { SearchService } from './SearchService';
import type { SearchSuggesterRepository } from './SearchSuggesterRepository';

/**
 * The type argument is what gives a lookup its type; the string is the name passed on.
 */
export const Search = {
  SearchCensoredService: createServiceIdentifier<SearchCensoredService>('TKZ0026A00:SearchCensoredService'),
  SearchRepository: createServiceIdentifier<SearchRepository>('Search:SearchRepository'),
  SearchService: createServiceIdentifier<SearchService>('Search:SearchService'),
  SearchSuggesterRepository: createServiceIdentifier<SearchSuggesterRepository>('Search:SearchSuggesterRepository'),
};
