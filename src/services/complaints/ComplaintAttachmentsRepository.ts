import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { AttachmentEntry } from './records';

const FILES = '/refund-complaint/files';

/** What is attached to the complaint being written. */
export class ComplaintAttachmentsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  /** Takes the place of all that was attached, while the requests are still about the same complaint. */
  setAttachments(files: AttachmentEntry[], isWanted: () => boolean): Promise<void> {
    return repeatIfLost(() => this.put(FILES, { files }), isWanted);
  }

  getAttachments(): Promise<AttachmentEntry[]> {
    return this.get(FILES);
  }
}
