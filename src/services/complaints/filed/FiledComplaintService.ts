import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { type RequestFlags, Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { MobileFileService } from '@/services/device/files/MobileFileService';
import { Device } from '@/services/device/identifiers';
import type { ComplaintFieldsRepository } from '../ComplaintFieldsRepository';
import type { ComplaintRepository } from '../ComplaintRepository';
import { Complaints } from '../identifiers';
import { StatusType } from '../lists/ComplaintListConstants';
import type { ComplaintFieldConfig, ComplaintRecord, FieldData } from '../records';

const atRest = () => ({
  complaintData: null as ComplaintRecord | null,
  /** What was asked, for the labels. */
  fields: [] as ComplaintFieldConfig[],
  isLoadingPdf: false,
  ...({ isLoading: false, isError: false } as RequestFlags),
});

/** One complaint that was filed. Each screen binds its own, so that none shows another's; see `filedComplaintScope`. */
export class FiledComplaintService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintFieldsRepository) readonly gComplaintFieldsRepository!: ComplaintFieldsRepository;
  @inject(Complaints.ComplaintRepository) readonly gComplaintRepository!: ComplaintRepository;
  @inject(Device.MobileFileService) readonly gMobileFileService!: MobileFileService;

  @OfCustomer() @Reactive() private fState = atRest();

  private readonly fRecord = new Requests(this, (flags) => Object.assign(this.fState, flags));
  private readonly fLabels = new Requests(this);
  private readonly fPdf = new Requests(this, ({ isLoading }) => (this.fState.isLoadingPdf = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isInProgress(): boolean {
    const type = this.fState.complaintData?.status?.type;
    return type !== undefined && type !== StatusType.COMPLETED;
  }

  /** The record with its labels; without these it is shown all the same. False when either can't be had. */
  async load(hash: string): Promise<boolean> {
    const loads = await Promise.all([this.loadComplaintData(hash), this.loadFieldConfigsByHash(hash)]);
    return loads.every(Boolean);
  }

  /** False when it can't be had. */
  async loadComplaintData(hash: string): Promise<boolean> {
    await this.fRecord.load(
      'ComplaintService:loadComplaintData',
      () => this.gComplaintRepository.loadComplaintData(hash),
      (record) => (this.fState.complaintData = record),
      { message: 'Cannot get complaint.' },
    );
    return !this.fState.isError;
  }

  /** False when they can't be had. */
  async loadFieldConfigsByHash(hash: string): Promise<boolean> {
    let isLoaded = true;
    await this.fLabels.load(
      'ComplaintFieldsService:loadFieldConfigsByHash',
      () => this.gComplaintFieldsRepository.fieldsConfigsByHash(hash),
      (fields) => (this.fState.fields = fields),
      { message: 'Cannot get field configs', onError: () => (isLoaded = false) },
    );
    return isLoaded;
  }

  getFieldByCode(code: string): ComplaintFieldConfig | null {
    return this.fState.fields.find((field) => field.code === code) ?? null;
  }

  /** What the customer has answered; null where there is no answer. */
  getLoadedSavedFieldDataByCode(fieldCode: string): FieldData | null {
    return this.fState.complaintData?.fieldsData?.find((value) => value.fieldCode === fieldCode)?.data ?? null;
  }

  /** Saves the summary as a file; false when it can't be had or saved. */
  loadComplaintPdf(hash: string): Promise<boolean> {
    const save = async () => {
      const { blob, filename } = await this.gComplaintRepository.loadComplaintPdf(hash);
      await this.gMobileFileService.downloadFile(blob, filename);
    };
    return this.fPdf.write('ComplaintService:loadComplaintPdf', save, { message: 'Cannot get complaint.' });
  }
}
