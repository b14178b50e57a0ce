/** The browser starts to read the address a moment after the click, and a new window later still. */
const REVOKE_DELAY = 150;
const WINDOW_REVOKE_DELAY = 10_000;

/** Hands files to the browser's downloads. */
export class FileDownloadService {
  downloadFromBlob(filename: string, data: Blob, target = ''): void {
    const href = URL.createObjectURL(data);
    Object.assign(document.createElement('a'), { href, target, download: filename || 'download' }).click();
    setTimeout(() => URL.revokeObjectURL(href), REVOKE_DELAY);
  }

  downloadFile(filename: string, base64: string, mimeType = 'application/pdf', target = ''): void {
    this.downloadFromBlob(filename, this.base64ToBlob(base64, mimeType), target);
  }

  openBlobInNewWindow(data: Blob): void {
    const url = URL.createObjectURL(data);
    window.open(url, '_blank');
    setTimeout(() => URL.revokeObjectURL(url), WINDOW_REVOKE_DELAY);
  }

  /** Takes a data URL too. */
  base64ToBlob(base64: string, type = ''): Blob {
    const bytes = Uint8Array.from(atob(base64.slice(base64.indexOf(',') + 1)), (sign) => sign.charCodeAt(0));
    return new Blob([bytes], { type });
  }
}
