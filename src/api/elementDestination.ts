import type { AppConfig } from '@/framework/config/AppConfig';

/** Headers for the requests whose answer depends on which of the platform's applications asks. */
export function elementDestinationHeaders({ api }: AppConfig): Record<string, string> {
  return api.elementDestination ? { 'x-tkz-element-destination': api.elementDestination } : {};
}
