/*
 * Reads picked files in the browser, sends their content through the repository and keeps progress
 * and the latest failure in one reactive state. An upload first turns the file into a data URL,
 * takes the base64 out of it and then sends that. Uploads and removals clear the previous error
 * when they start and record their own instead of throwing, so callers look at the result or the
 * state. Thumbnails leave the state alone.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { FileRepository, Thumbnail } from './FileRepository';
import { Common } from '../identifiers';

/** A picked file with its content. */
export interface ConvertedFile {
  name: string;
  /** Bytes. */
  size: number;
  fileRawObject: File;
  dataUrl: string;
  /**
   * The data URL without its header; this is what gets sent.
   */
  base64: string;
}

/** What became of an upload; the failure is in the service's state. */
export interface UploadedFile {
  /**
   * Null when the file couldn't be read; still set when reading worked and sending failed.
   */
  file: ConvertedFile | null;
  resource: string | null;
}

/** Applications for phones, which nobody needs to send. */
const RESTRICTED_TYPES = ['application/vnd.android.package-archive'];

/** Uploads the files that a customer picks. All upload fields show its one state. */
export class FileService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.FileRepository) readonly gFileRepository!: FileRepository;

  @Reactive() readonly state = {
    isUploading: false,
    removingFilesResources: [] as string[],
    isError: false,
    error: null as ApiError | null,
  };

  /**
   * A count, because uploads can overlap: when the first of two ends, one is left and
   * `isUploading` stays true.
   */
  private fRunningUploads = 0;

  /** Lets the customer pick a file; null when they think better of it. */
  openFile(): Promise<File | null> {
    const input = Object.assign(document.createElement('input'), { type: 'file', hidden: true });
    document.body.append(input);
    return new Promise((resolve) => {
      // Choosing and cancelling end in the same way: the input leaves the page, and a missing
      // first file becomes null.
      input.onchange = input.oncancel = () => {
        input.remove();
        resolve(input.files?.[0] ?? null);
      };
      // The click waits for a later task, after the promise has been returned.
      setTimeout(() => input.click());
    });
  }

  convertDataFile(file: File): Promise<ConvertedFile> {
    return new Promise((resolve, reject) => {
      const reader = new FileReader();
      // Runs after success and failure alike, so one handler settles the promise both ways.
      reader.onloadend = () => {
        const dataUrl = reader.result as string | null;
        if (dataUrl) {
          resolve({
            name: file.name,
            size: file.size,
            fileRawObject: file,
            dataUrl,
            base64: this.convertToBase64(dataUrl),
          });
          return;
        }
        // The reader has no error of its own when it ended normally but gave nothing.
        const cause = reader.error ?? new Error('File reader returned empty result.');
        reject(
          new ApiError({
            type: ApiErrorType.FILE_READ,
            message: 'Data file conversion failed',
            code: 'SERVICE_ERROR',
            cause,
          }),
        );
      };
      reader.readAsDataURL(file);
    });
  }

  convertToBase64(dataUrl: string): string {
    // Text without the "data:" header is taken as base64 already. The length is then filled up to
    // a multiple of four, so "YWI" becomes "YWI=" and empty text stays empty.
    const data = dataUrl.startsWith('data:') ? dataUrl.slice(dataUrl.lastIndexOf(',') + 1) : dataUrl;
    return data.padEnd(Math.ceil(data.length / 4) * 4, '=');
  }

  isConvertedDataFile(file: File | ConvertedFile): file is ConvertedFile {
    // A browser's File has a name and a size too, but no `base64`, which tells the two apart.
    return 'base64' in file;
  }

  /** Never fails: a missing resource and `state.error` tell that it did. */
  async uploadFile(picked: File | ConvertedFile, formId?: string): Promise<UploadedFile> {
    // Filled step by step, so that the file survives in the result when sending it fails.
    const result: UploadedFile = { file: null, resource: null };
    this.resetError();
    this.fRunningUploads += 1;
    this.state.isUploading = true;
    try {
      result.file = this.isConvertedDataFile(picked) ? picked : await this.convertDataFile(picked);
      result.resource = await this.gFileRepository.uploadFile(result.file.base64, formId);
    } catch (error) {
      this.fail('FileService:uploadFile', 'Cannot upload file', error);
    } finally {
      this.fRunningUploads -= 1;
      this.state.isUploading = this.fRunningUploads > 0;
    }
    return result;
  }

  /** Never fails, like an upload. */
  async removeFile(resource: string, formId?: string): Promise<void> {
    this.resetError();
    this.state.removingFilesResources.push(resource);
    try {
      await this.gFileRepository.removeFile(resource, formId);
    } catch (error) {
      this.fail('FileService:removeFile', 'Cannot remove file', error);
    } finally {
      const { removingFilesResources } = this.state;
      // The position is looked up at the end, since other removals may have shifted it meanwhile.
      // One entry goes, so a resource that is being removed twice stays listed until both calls
      // end.
      removingFilesResources.splice(removingFilesResources.indexOf(resource), 1);
    }
  }

  async temporaryThumbnail(resource: string, size: string): Promise<Thumbnail | null> {
    try {
      return await this.gFileRepository.temporaryThumbnail(resource, size);
    } catch (error) {
      // The failure is logged but not put in the state, so upload fields don't show it as theirs.
      this.gLogger.error('FileService:temporaryThumbnail', 'Cannot get thumbnail', { error });
      return null;
    }
  }

  /** The bytes of the new files and of those saved earlier. */
  calculateTotalFilesSize(files: UploadedFile[], saved: { size: number }[]): number {
    // A file that couldn't be read counts as 0, but one that was read and then refused still
    // counts in full.
    return [...files.map(({ file }) => file?.size ?? 0), ...saved.map(({ size }) => size)].reduce(
      (total, size) => total + size,
      0,
    );
  }

  isFileTypeNotAllowed(files: { type?: string }[]): boolean {
    // A file whose type is missing or empty passes as allowed.
    return files.some(({ type }) => type && RESTRICTED_TYPES.includes(type));
  }

  private resetError(): void {
    Object.assign(this.state, { isError: false, error: null });
  }

  private fail(tag: string, message: string, error: unknown): void {
    Object.assign(this.state, { isError: true, error });
    this.gLogger.error(tag, message, { error });
  }
}
