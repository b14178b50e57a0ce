/*
 * Reads and writes the questions of a complaint and their answers, mostly under one path for the
 * complaint being written. Codes and hashes pass through `pathSegment` before they become part of
 * an address.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { ComplaintFieldConfig, ComplaintFieldValue } from './records';

const FIELDS = '/refund-complaint/fields';

/** What a complaint asks, and what the customer has answered so far. */
export class ComplaintFieldsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  /**
   * The shape of the answer is left open, so a caller has to check it before use.
   */
  fieldCodes(): Promise<unknown> {
    return this.get(`${FIELDS}/codes`);
  }

  fieldsConfigs(): Promise<ComplaintFieldConfig[]> {
    return this.get(`${FIELDS}/configs`);
  }

  /** Of a complaint that was filed. */
  fieldsConfigsByHash(hash: string): Promise<ComplaintFieldConfig[]> {
    return this.get(`/refund-complaint/fields-refund/${pathSegment(hash)}/configs`);
  }

  loadFieldsData(): Promise<ComplaintFieldValue[]> {
    return this.get(FIELDS);
  }

  /**
   * Sends a copy of the list, so adding to the caller's array afterwards doesn't change the
   * request.
   */
  setFieldsData(values: ComplaintFieldValue[]): Promise<void> {
    return this.put(FIELDS, [...values]);
  }

  /**
   * Carries the code in the body, unlike reading or deleting a single answer.
   */
  setFieldData(value: ComplaintFieldValue): Promise<void> {
    return this.put(`${FIELDS}/one`, value);
  }

  getFieldData(code: string): Promise<ComplaintFieldValue> {
    return this.get(`${FIELDS}/${pathSegment(code)}`);
  }

  deleteFieldData(code: string): Promise<void> {
    return this.delete(`${FIELDS}/${pathSegment(code)}`);
  }
}
