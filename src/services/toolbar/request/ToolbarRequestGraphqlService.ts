import { Reactive } from '@/framework/state/stateProperties';

const PREFIX = 'graphql';
/** The platform's caches know queries by how they begin. */
const QUERY = 'query=query+';
const OPENERS: Record<string, string> = { '}': '{', ']': '[', ')': '(' };
/** A text, white space with its comments, a bracket or a comma. Whatever lies between them is copied. */
const TOKEN = /"""(?:\\"""|[^])*?"""|"(?:\\.|[^"\\\n])*"|(?:\s|#.*)+|[{}()[\],]/g;

/** Writes a GraphQL query so that people can read it, and so that it fits into an address. */
export class ToolbarRequestGraphqlService {
  @Reactive() private readonly fState = { queryError: false, queryErrorText: '' };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  isGraphqlUri(uri: string): boolean {
    return this.checkUriString(uri).startsWith(PREFIX);
  }

  urlTrimSlash(text: string): string {
    return text.replace(/^\//, '');
  }

  /** "/api/carts/items" and "carts/items" are the same resource. */
  checkUriString(uri: string): string {
    return this.urlTrimSlash(this.urlTrimSlash(uri).replace(/^api(?=\/|$)/, ''));
  }

  checkForAdditionalParams(uri: string): boolean {
    return uri.includes('?');
  }

  /** What the form's address field shows of an address: of a GraphQL one all but the query. */
  getUriInputContent(url: string): string {
    return this.isGraphqlUri(url) ? this.getPartOfPath(url, 0) : url;
  }

  getPayloadTabContent(url: string, payload: string | undefined, method: string): string {
    const query = this.isGraphqlUri(url) && this.getPartOfPath(url, 1);
    if (query) return this.prettierGraphQueryFromEntry(query);
    return method === 'GET' ? '' : (payload ?? '');
  }

  /** 0 is the address without the query, which may stand among other parameters; 1 is the query without that word. */
  getPartOfPath(url: string, index: 0 | 1): string {
    const [path, search = ''] = url.split(/\?(.*)/s);
    const params = new URLSearchParams(search);
    if (index === 1) return (params.get('query') ?? '').replace(/^\s*query\b\s*/, '');
    params.delete('query');
    return String(params) ? `${path}?${params}` : path;
  }

  /** Nothing when the query can't be sent; the state says why. */
  getRequestUri(uri: string, payload: string): string | null {
    const path = this.checkUriString(uri);
    if (!this.isGraphqlUri(uri)) return path;
    try {
      return this.formatGraphQuery(path, this.validateQueryParams(payload));
    } catch (error) {
      Object.assign(this.fState, { queryError: true, queryErrorText: (error as Error).message });
      return null;
    }
  }

  formatGraphQuery(uri: string, query: string): string {
    const words = query.replace(/^query\b\s*/, '');
    return `${uri}${this.checkForAdditionalParams(uri) ? '&' : '?'}${QUERY}${encodeURIComponent(words)}`;
  }

  resetQueryError(): void {
    Object.assign(this.fState, { queryError: false, queryErrorText: '' });
  }

  /** The query without white space and comments that it can do without. Fails when its brackets don't match. */
  validateQueryParams(text: string): string {
    const open: string[] = [];
    const compact = text.replace(TOKEN, (token: string, index: number) => {
      // Two words need something between them.
      if (/^[\s#]/.test(token))
        return /\w/.test(text[index - 1] ?? '') && /\w/.test(text[index + token.length] ?? '') ? ' ' : '';
      if (/^[{[(]$/.test(token)) open.push(token);
      else if (token in OPENERS) {
        const opener = open.pop();
        if (opener && opener !== OPENERS[token]) {
          throw new Error(`Error: Mismatched ${token} at position ${index}`);
        }
      }
      return token;
    });
    const unmatched = open.at(-1);
    if (unmatched) throw new Error(`Error: Unmatched ${unmatched} at position ${text.lastIndexOf(unmatched)}`);
    return compact;
  }

  /** One field a line. */
  prettierGraphQueryFromEntry(text: string): string {
    let depth = 0;
    const line = () => `\n${'  '.repeat(depth)}`;
    return text.replace(TOKEN, (token: string) => {
      if (/^[{[]$/.test(token)) {
        depth += 1;
        return token + line();
      }
      if (/^[}\]]$/.test(token)) {
        depth = Math.max(depth - 1, 0);
        return line() + token;
      }
      return token === ',' ? token + line() : token;
    });
  }
}
