/** The browser starts to read the address a moment after the click. */
const REVOKE_DELAY = 150;

/** Hands files to the browser's downloads. */
export class FileDownloadService {
  downloadFromBlob(filename: string, data: Blob): void {
    const link = document.createElement('a');
    link.href = URL.createObjectURL(data);
    link.download = filename || 'download';
    link.click();
    setTimeout(() => URL.revokeObjectURL(link.href), REVOKE_DELAY);
  }
}
