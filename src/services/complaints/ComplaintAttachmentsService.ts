/*
 * Keeps two lists for each attachment type: files that are uploaded but not attached yet, and
 * attachments that the platform has. Loading fills the second and sets `isListKnown`. Saving sends
 * both lists as one replacement, so it first waits for uploads and reads the platform's list if
 * that isn't known. After a successful save the new files move to the saved list, unless the
 * caller wants them kept. Changing the saved list cancels `fChanges`, which outdates any list
 * asked for earlier.
 */
import { Deferred } from '@/framework/events/Deferred';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import type { FileService } from '@/services/common/files/FileService';
import { Common } from '@/services/common/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { ComplaintAttachmentsRepository } from './ComplaintAttachmentsRepository';
import type { ComplaintFieldsService } from './ComplaintFieldsService';
import { ComplaintResetStateEvent } from './events';
import { AttachmentType } from './fieldConstants';
import { Complaints } from './identifiers';
import type {
  AttachmentEntry,
  ComplaintFieldConfig,
  NewAttachmentFile,
  PerAttachmentType,
  SavedAttachment,
  UploadFieldSavedFile,
} from './records';
import { attachmentsTitleKey, isServiceStatement } from './sections/attachmentsTitle';

const THUMBNAIL_SIZE = '150x150';

/**
 * Makes new arrays on each call. They are pushed to later, so a shared constant would carry files
 * from one state into the next.
 */
const none = <T>(): PerAttachmentType<T> => ({ [AttachmentType.NORMAL]: [], [AttachmentType.SERIAL_NUMBER]: [] });

const atRest = () => ({
  /** Uploaded, and not attached yet. */
  files: none<NewAttachmentFile>(),
  savedAttachments: none<SavedAttachment>(),
  isDescriptionAttachmentsToRemove: false,
  attachmentsToRemove: [] as { name: string; type: AttachmentType }[],
  isError: false,
  /** The customer has changed what is attached. */
  isFilesModified: false,
  /** What the platform keeps was read, and may be replaced. */
  isListKnown: false,
});

/** Photos and documents of the complaint being written. */
export class ComplaintAttachmentsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Common.FileService) readonly gFileService!: FileService;
  @inject(Complaints.ComplaintAttachmentsRepository)
  readonly gComplaintAttachmentsRepository!: ComplaintAttachmentsRepository;
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;

  @OfCustomer() @Reactive() private fState = atRest();

  private readonly fRequests = new Requests(this);
  /** A list that was asked for before the customer changed it isn't wanted any more. */
  private readonly fChanges = new Latest();
  /**
   * Null while no field is sending files.
   */
  private fUpload: Deferred<void> | null = null;
  /**
   * The end of the chain of saves; each new one waits for it.
   */
  private fLastSave = Promise.resolve(true);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get hasServiceStatementAttachment(): boolean {
    return isServiceStatement(this.claimTypeField);
  }

  get attachmentSectionTitle(): string {
    return this.gTranslationService.translate(attachmentsTitleKey(this.claimTypeField));
  }

  /**
   * Cancels first, so that an answer about the former complaint can't fill the emptied lists. With
   * `isListKnown` false, the next save reads the new complaint's list before it replaces anything.
   */
  @OnEvent(ComplaintResetStateEvent)
  clearAttachment(): void {
    this.fRequests.cancel();
    Object.assign(this.fState, { files: none(), savedAttachments: none(), isListKnown: false });
  }

  getPreparedAttachmentsByType(type: AttachmentType): AttachmentEntry[] {
    return this.fState.files[type].map(({ file, resource }) => ({
      filename: file.name,
      resource,
      size: file.size,
      type,
    }));
  }

  /**
   * Leaves out the preview image, which serves the screen and isn't part of an entry.
   */
  getPreparedSavedAttachments(type: AttachmentType): AttachmentEntry[] {
    return this.fState.savedAttachments[type].map(({ src: _src, ...entry }) => entry);
  }

  getSavedAttachmentsCompatibleWithCoreFiles(type: AttachmentType): UploadFieldSavedFile[] {
    return this.fState.savedAttachments[type].map(({ src, filename, size }) => ({ base64: src, name: filename, size }));
  }

  /** A field tells whether it is sending files. */
  setIsUploading(isUploading: boolean): void {
    // A second start keeps the same promise, so a save that already waits on it is still released
    // when the upload ends.
    if (isUploading) this.fUpload ??= new Deferred();
    else {
      this.fUpload?.resolve();
      this.fUpload = null;
    }
  }

  /** What is on its way belongs to the complaint too. */
  untilUploaded(): Promise<void> {
    return this.fUpload?.promise ?? Promise.resolve();
  }

  /** Attaches exactly what both lists hold; false when that failed, or when nobody knows what would be lost. */
  setAttachments(clearNewFiles = true): Promise<boolean> {
    // One after the other, or an earlier list could arrive last.
    const save = this.fLastSave.then(() => this.save(clearNewFiles));
    this.fLastSave = save;
    return save;
  }

  /** The latest call wins. */
  loadSavedAttachments(): Promise<void> {
    this.fState.isError = false;
    // Taken before the request goes out, so that a change made while it is on its way can be
    // noticed.
    const isUnchanged = this.fChanges.current();
    return this.fRequests.load(
      'ComplaintAttachmentsService:loadSavedAttachments',
      async () => this.withThumbnails(await this.gComplaintAttachmentsRepository.getAttachments()),
      (saved) => {
        // A list older than a change would bring back what the customer removed. The first list is
        // taken even so, because `save` can't go on without one.
        if (isUnchanged() || !this.fState.isListKnown) this.keepSaved(saved);
      },
      { message: 'Cannot load attachments', level: 'error', onError: () => (this.fState.isError = true) },
    );
  }

  /**
   * Takes entries that the caller already has. They count as the platform's list from then on, as
   * after a load.
   */
  async loadAttachmentsThumbnails(entries: AttachmentEntry[]): Promise<void> {
    this.keepSaved(await this.withThumbnails(entries));
  }

  setFilesModifiedInfo(isModified: boolean): void {
    this.fState.isFilesModified = isModified;
  }

  addAttachmentByType(file: NewAttachmentFile, type: AttachmentType): void {
    this.fState.files[type].push(file);
  }

  /**
   * Goes by name, so two new files of the same name leave together. `fChanges` stays as it is,
   * since the platform's list doesn't hold these files.
   */
  removeAttachment(name: string, type: AttachmentType): void {
    this.fState.files[type] = this.fState.files[type].filter(({ file }) => file.name !== name);
  }

  removeSavedAttachment(name: string, type: AttachmentType): void {
    const { savedAttachments } = this.fState;
    // Without this, a list asked for before the removal would put the file back.
    this.fChanges.cancel();
    savedAttachments[type] = savedAttachments[type].filter(({ filename }) => filename !== name);
  }

  removeAllAttachmentsByType(type: AttachmentType): void {
    this.fChanges.cancel();
    this.fState.files[type] = [];
    this.fState.savedAttachments[type] = [];
  }

  /** Until the answer is called, which brings them back. */
  leaveOut(type: AttachmentType): () => void {
    const { files, savedAttachments } = this.fState;
    // Holds on to the arrays themselves. That works because the removal puts new arrays in their
    // place instead of emptying these.
    const [added, saved] = [files[type], savedAttachments[type]];
    this.removeAllAttachmentsByType(type);
    return () => {
      this.fChanges.cancel();
      // What was added in the meantime stays and comes after what is brought back.
      this.fState.files[type] = joined(added, this.fState.files[type]);
      this.fState.savedAttachments[type] = joined(saved, this.fState.savedAttachments[type]);
    };
  }

  removeAllFiles(): void {
    this.fState.files = none();
  }

  setFiles(files: PerAttachmentType<NewAttachmentFile>): void {
    this.fState.files = files;
  }

  setSavedAttachments(saved: PerAttachmentType<SavedAttachment>): void {
    this.fChanges.cancel();
    this.fState.savedAttachments = saved;
  }

  /** Saved, or to be saved with the next step. */
  hasAttachments(type: AttachmentType): boolean {
    return this.fState.files[type].length > 0 || this.attachmentsByGivenTypeExists(type);
  }

  attachmentsByGivenTypeExists(type: AttachmentType): boolean {
    return this.fState.savedAttachments[type].length > 0;
  }

  /** Removal in two steps: marks it, for `removeSelectedSavedAttachments`. */
  setAttachmentToRemove(attachment: { name: string; type: AttachmentType }): void {
    // The mark outlasts the removal, until `clearAttachmentsToRemove` drops it.
    this.fState.attachmentsToRemove.push(attachment);
  }

  removeSelectedSavedAttachments(): void {
    for (const { name, type } of this.fState.attachmentsToRemove) this.removeSavedAttachment(name, type);
  }

  clearAttachmentsToRemove(): void {
    this.fState.attachmentsToRemove = [];
  }

  /**
   * Sets the flag alone; the attachments marked for removal stay as they are.
   */
  setAttachmentsToRemove(isToRemove: boolean): void {
    this.fState.isDescriptionAttachmentsToRemove = isToRemove;
  }

  private async save(clearNewFiles: boolean): Promise<boolean> {
    this.fState.isError = false;
    // Comes before the lists are read below, or a file still being sent would be missing from
    // them.
    await this.untilUploaded();
    if (!this.fState.isListKnown) await this.loadSavedAttachments();
    // The request replaces everything attached. Without the platform's list, its attachments would
    // be lost, so a failed load ends the save here.
    if (!this.fState.isListKnown) return false;
    const types = [AttachmentType.NORMAL, AttachmentType.SERIAL_NUMBER];
    // Both types go in one request, saved ones first. With two saved photos and one new file,
    // three entries are sent.
    const files = [
      ...types.flatMap((type) => this.getPreparedSavedAttachments(type)),
      ...types.flatMap((type) => this.getPreparedAttachmentsByType(type)),
    ];
    return this.fRequests.write(
      'ComplaintAttachmentsService:setAttachments',
      (isWanted) => this.gComplaintAttachmentsRepository.setAttachments(files, isWanted),
      {
        message: 'Cannot set attachments',
        level: 'error',
        // Runs when the platform has taken the list. With `clearNewFiles` false the files stay
        // among the new ones.
        take: () => clearNewFiles && this.keepSent(),
        onError: () => (this.fState.isError = true),
      },
    );
  }

  /** Until the list is read again: whoever saves the step once more would else leave them out. */
  private keepSent(): void {
    // A list asked for before this save may lack the files just sent.
    this.fChanges.cancel();
    for (const [type, files] of Object.entries(this.fState.files) as [AttachmentType, NewAttachmentFile[]][]) {
      // The browser already has the image as `dataUrl`, so no thumbnail has to be asked for.
      const sent = files.map(({ file: { name: filename, size, dataUrl: src }, resource }) => ({
        filename,
        size,
        src,
        resource,
        type,
      }));
      this.fState.savedAttachments[type].push(...sent);
    }
    this.removeAllFiles();
  }

  private get claimTypeField(): ComplaintFieldConfig | null {
    return this.gComplaintFieldsService.getFieldByCode('claim_type');
  }

  /**
   * Asks for all thumbnails at once and keeps the order of the entries. A file without a thumbnail
   * gets an empty `src`.
   */
  private withThumbnails(entries: AttachmentEntry[]): Promise<SavedAttachment[]> {
    return Promise.all(
      entries.map(async (entry) => {
        const thumbnail = await this.gFileService.temporaryThumbnail(entry.resource, THUMBNAIL_SIZE);
        return { ...entry, src: thumbnail ? `data:${thumbnail.mime_type};base64, ${thumbnail.content}` : '' };
      }),
    );
  }

  /** A type that the platform doesn't name keeps its list, unless nothing is attached at all. */
  private keepSaved(saved: SavedAttachment[]): void {
    this.fState.isListKnown = true;
    if (saved.length === 0) this.fState.savedAttachments = none();
    // If the answer holds serial number photos alone, that list is replaced and the normal one
    // stays.
    for (const type of new Set(saved.map((entry) => entry.type))) {
      this.fState.savedAttachments[type] = saved.filter((entry) => entry.type === type);
    }
  }
}

/**
 * Merges by `resource`, and the present entry wins. Former a and b with present b and c give a,
 * then the present b, then c.
 */
function joined<T extends { resource: string }>(former: T[], present: T[]): T[] {
  return [...former.filter(({ resource }) => !present.some((it) => it.resource === resource)), ...present];
}
