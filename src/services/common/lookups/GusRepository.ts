import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

/** A company as the public register has it. */
export interface GusCompany {
  name: string;
  nip?: string;
  street: string;
  /** House and flat may stand together: "12\7". */
  property_number?: string;
  apartment_number?: string;
  zip_code: string;
  city: string;
}

export class GusRepository extends Repository {
  protected override readonly errorType = ApiErrorType.GUS_DATA;

  /** Null when the register doesn't know the tax number. */
  loadData(nip: number, signal?: AbortSignal): Promise<GusCompany | null> {
    return this.get({ url: '/gus/data', query: { filter: { nip } } }, { signal });
  }
}
