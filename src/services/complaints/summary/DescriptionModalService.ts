import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { ComplaintAttachmentsService } from '../ComplaintAttachmentsService';
import type { ComplaintFieldsService } from '../ComplaintFieldsService';
import { ComplaintResetStateEvent } from '../events';
import { AttachmentType, DynamicFieldCodes } from '../fieldConstants';
import { Complaints } from '../identifiers';
import type { ComplaintFieldValue, NewAttachmentFile, PerAttachmentType, SavedAttachment } from '../records';

const { DESCRIPTION, DIGITAL_PRODUCT_ISSUE, FAULT_DATE, SERIAL_NUMBER, SERIAL_NUMBER_NOT_EXISTS } = DynamicFieldCodes;
const EDITED = [DIGITAL_PRODUCT_ISSUE, DESCRIPTION, FAULT_DATE, SERIAL_NUMBER];

interface Described {
  answers: ComplaintFieldValue[];
  files: PerAttachmentType<NewAttachmentFile>;
  saved: PerAttachmentType<SavedAttachment>;
}

/** What the customer has told of the fault, with its photos and documents, while the summary changes it. */
export class DescriptionModalService {
  @inject(Complaints.ComplaintAttachmentsService) readonly gComplaintAttachmentsService!: ComplaintAttachmentsService;
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;

  readonly visibilityState = FirstShowVisibility.immediate();

  @OfCustomer() @Reactive() private fState = { isSaving: false, isUncertain: false, former: null as Described | null };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get hasDataChanged(): boolean {
    const { former } = this.fState;
    return former !== null && !isEqual(namesOf(former), namesOf(this.described));
  }

  @OnEvent(ComplaintResetStateEvent)
  onComplaintResetState(): void {
    this.fState.isUncertain = false;
  }

  show(): void {
    this.fState.former = this.described;
    this.visibilityState.show();
  }

  hide(): void {
    this.visibilityState.hide();
  }

  /** True when all of it is saved. */
  async saveData(): Promise<boolean> {
    this.fState.isSaving = true;
    this.dropSerialNumber();
    const areAnswersSaved = await this.gComplaintFieldsService.setFieldsByValues(this.described.answers);
    const isSaved = areAnswersSaved && (await this.gComplaintAttachmentsService.setAttachments());
    Object.assign(this.fState, { isSaving: false, isUncertain: !isSaved });
    return isSaved;
  }

  /** A part of what couldn't be saved may have arrived: what is shown is sent again, so that it holds. */
  settle(): Promise<boolean> {
    return this.fState.isUncertain ? this.saveData() : Promise.resolve(true);
  }

  restoreData(): void {
    const { former } = this.fState;
    if (!former) return;
    for (const { fieldCode, data } of former.answers) this.gComplaintFieldsService.setFormFieldValue(fieldCode, data);
    this.gComplaintAttachmentsService.setFiles(copyOf(former.files));
    this.gComplaintAttachmentsService.setSavedAttachments(copyOf(former.saved));
  }

  /** The customer has said that there is none. */
  private dropSerialNumber(): void {
    if (!this.gComplaintFieldsService.isFieldEqualToValue(SERIAL_NUMBER_NOT_EXISTS, '1')) return;
    this.gComplaintAttachmentsService.removeAllAttachmentsByType(AttachmentType.SERIAL_NUMBER);
    this.gComplaintFieldsService.setFormFieldValue(SERIAL_NUMBER, '');
  }

  private get described(): Described {
    const { files, savedAttachments } = this.gComplaintAttachmentsService.state;
    const asked = EDITED.filter((code) => this.gComplaintFieldsService.isFieldVisible(code));
    return {
      answers: asked.map((fieldCode) => ({
        fieldCode,
        data: this.gComplaintFieldsService.getFieldValueAsString(fieldCode),
      })),
      files: copyOf(files),
      saved: copyOf(savedAttachments),
    };
  }
}

function copyOf<T>({ normal, serial_number: serial }: PerAttachmentType<T>): PerAttachmentType<T> {
  return { [AttachmentType.NORMAL]: [...normal], [AttachmentType.SERIAL_NUMBER]: [...serial] };
}

/** Files are told apart by where they are kept. */
function namesOf({ answers, files, saved }: Described) {
  const resources = [...Object.values(files), ...Object.values(saved)].map((list) => list.map((it) => it.resource));
  return { answers, resources };
}
