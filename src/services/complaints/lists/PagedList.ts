import { type RequestFlags, Requests } from '@/framework/utils/requests/Requests';
import type { ComplaintListPage, Pagination } from '../records';

export interface ListOptions {
  /** Another page than the first. */
  pagination?: Pagination;
  /** The next page comes below what is there. */
  loadIncremental?: boolean;
}

interface Source<T> {
  /** What the log says of a failure. */
  tag: string;
  message: string;
  ask: (pagination?: Pagination) => Promise<ComplaintListPage<T>>;
  read: () => ComplaintListPage<T> | null;
  keep: (list: ComplaintListPage<T>) => void;
}

/** An answer without its list is a failure, and said to be one. */
function whole<T>(page: ComplaintListPage<T>): ComplaintListPage<T> {
  if (!page.elements || !page.pagination) throw new TypeError('The answer has no list.');
  return page;
}

/** The loads of a list that comes in pages. A page of the list before it was loaded anew is dropped. */
export class PagedList<T> extends Requests {
  constructor(
    service: ConstructorParameters<typeof Requests>[0],
    show: (flags: RequestFlags) => void,
    private readonly fSource: Source<T>,
  ) {
    super(service, show);
  }

  get isWhole(): boolean {
    const list = this.fSource.read();
    return list !== null && list.elements.length >= list.pagination.total;
  }

  get isFirstPage(): boolean {
    return (this.fSource.read()?.pagination.page ?? 1) === 1;
  }

  loadPage({ pagination, loadIncremental }: ListOptions = {}): Promise<void> {
    const { tag, message, ask, read, keep } = this.fSource;
    const list = read();
    if (!loadIncremental || !list) return this.load(tag, async () => whole(await ask(pagination)), keep, { message });
    if (this.isWhole) return Promise.resolve();
    const { page, limit, total } = list.pagination;
    return this.share(
      tag,
      async () => whole(await ask({ page: page + 1, limit, total })),
      (next) => keep({ elements: [...read()!.elements, ...next.elements], pagination: next.pagination }),
      { message },
    );
  }

  /** All pages that are there once more; false when that fails. */
  renewPages(): Promise<boolean> {
    const { tag, message, ask, read, keep } = this.fSource;
    const { pagination } = read() ?? {};
    const pages = Array.from(
      { length: pagination?.page ?? 1 },
      (_, index) => pagination && { ...pagination, page: index + 1 },
    );
    return this.renew(
      tag,
      read,
      () => Promise.all(pages.map(async (page) => whole(await ask(page)))),
      (answers) => keep({ ...answers.at(-1)!, elements: answers.flatMap(({ elements }) => elements) }),
      { tag, message },
    );
  }
}
