import { answerTo, failureOf } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import type { ApiBlobResponse } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { EComplaintFinishReason } from './constants';
import type { ComplaintAddress, ComplaintRecord } from './records';

/** What a draft has become; the platform may tell more. */
export interface FiledComplaint {
  hash: string;
  number: string;
}

type SentAddress = Omit<ComplaintAddress, 'phoneNumber' | 'postCode'> & {
  phone?: string;
  postcode?: string;
  isoCity?: string;
  type?: string;
};

type SentRecord = Omit<
  ComplaintRecord,
  'clientAddress' | 'courierPickupAddress' | 'barcode' | 'associatedProductName'
> & {
  clientAddress?: SentAddress | null;
  courierPickupAddress?: SentAddress | null;
  barcode?: string | null;
  associatedProductName?: string | null;
};

/** The complaint being written, found by the token of its session, and those that were filed, by their hash. */
export class ComplaintRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  saveComplaint(): Promise<FiledComplaint> {
    return this.post('/refund-complaint/save');
  }

  async loadComplaintData(hash: string): Promise<ComplaintRecord> {
    return mapComplaintDetailsResponse(await this.get(`/refund-complaint/details/${pathSegment(hash)}`));
  }

  async closeComplaint(
    hash: string,
    complaintFinishReason: EComplaintFinishReason,
    complaintFinishReasonDetails: string,
  ): Promise<void> {
    const body = { hash, complaintFinishReason, complaintFinishReasonDetails };
    const response = await answerTo(this.gOndrelApiService.put('/refund-complaint/finish', body), this.errorType);
    if (!response.isOk) throw failureOf(response, this.errorType, `Cannot close complaint for hash: ${hash}`);
  }

  async loadComplaintPdf(hash: string): Promise<Pick<ApiBlobResponse, 'filename' | 'blob'>> {
    const path = `/refund-complaint/pdf/${pathSegment(hash)}`;
    const response = await this.gOndrelApiService.requestAsBlob('get', path);
    const { isOk, filename, blob } = response;
    if (isOk) return { filename, blob };
    throw failureOf({ ...response, data: null }, this.errorType, `Cannot find summary pdf for hash '${hash}`);
  }

  /** Of the draft. */
  clearStorage(): Promise<void> {
    return this.delete('/refund-complaint/summary');
  }
}

function mapComplaintDetailsResponse({ associatedProductName, ...sent }: SentRecord): ComplaintRecord {
  return {
    ...sent,
    ...(associatedProductName && { associatedProductName }),
    barcode: sent.barcode ?? '',
    clientAddress: sent.clientAddress ? mapAddressFromDetailsResponse(sent.clientAddress) : null,
    courierPickupAddress: sent.courierPickupAddress ? mapAddressFromDetailsResponse(sent.courierPickupAddress) : null,
  };
}

function mapAddressFromDetailsResponse(address: SentAddress): ComplaintAddress {
  const { phone, postcode, isoCity: _city, type: _type, ...shown } = address;
  return { ...shown, phoneNumber: phone, postCode: postcode };
}
