/** The files that were picked in this field may be sent. */
export class UploadPrepareEvent {
  declare fieldId: string;
}
