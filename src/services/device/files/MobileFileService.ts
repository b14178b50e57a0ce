import { Capacitor } from '@capacitor/core';
import {
  Camera,
  CameraResultType,
  CameraSource,
  Directory,
  FileOpener,
  Filesystem,
} from '@/framework/device/filePlugins';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { FileDownloadService } from '@/services/common/files/FileDownloadService';
import type { FileRepository, Thumbnail } from '@/services/common/files/FileRepository';
import type { FileService } from '@/services/common/files/FileService';
import { Common } from '@/services/common/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { UI } from '@/services/ui/identifiers';
import type { NotificationService } from '@/services/ui/NotificationService';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { Device } from '../identifiers';
import type { PhoneSettingsService } from '../PhoneSettingsService';
import { GREATEST_WIDTH, redrawPhoto } from './redrawPhoto';
import { Uploads } from './Uploads';

/** A photo that the customer picked. It is uploaded already. */
export interface PickedPhoto {
  id: number;
  /** "jpeg", "png" and the like. */
  format: string;
  dataUrl: string;
  /** Bytes, estimated. */
  size: number;
  /** The platform's name for the upload. */
  resource: string;
}

/** Bytes of all held photos together. */
const PHOTO_BUDGET = 3_000_000;
/** The phone's only sign that the customer changed their mind. */
const CANCELLED = 'User cancelled photos app';

/** `isError` tells that the photo picked last was too big. */
const noPhotos = () => ({ photos: [] as PickedPhoto[], isError: false });

/** Documents that customers save and photos that they attach. */
export class MobileFileService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Common.FileDownloadService) readonly gFileDownloadService!: FileDownloadService;
  @inject(Common.FileRepository) readonly gFileRepository!: FileRepository;
  @inject(Common.FileService) readonly gFileService!: FileService;
  @inject(Device.PhoneSettingsService) readonly gPhoneSettingsService!: PhoneSettingsService;
  @inject(UI.NotificationService) readonly gNotificationService!: NotificationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /** Replaced when the customer leaves, so that a photo which they still pick ends up nowhere. */
  @OfCustomer() @Reactive() private fState = noPhotos();

  private readonly fUploads = new Uploads();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Saves the document on the phone and shows it in the application that the phone has for it. */
  async downloadFile(data: Blob, fileName: string, type = 'application/pdf'): Promise<void> {
    if (!Capacitor.isNativePlatform()) {
      this.gFileDownloadService.downloadFromBlob(fileName, data);
      return;
    }
    // An invoice may be named by its number, as "FV/2026/1.pdf": a phone takes that for folders, and refuses others.
    const file = { path: fileName.replace(/[/\\:*?"<>|]/g, '-'), data: await this.convertBlobToBase64(data) };
    const { uri } = await Filesystem.writeFile({ ...file, directory: Directory.Documents }).catch(() =>
      Filesystem.writeFile({ ...file, directory: Directory.Cache }),
    );
    await FileOpener.open({ filePath: uri, contentType: type });
  }

  /** Downloads a document that was asked for, or says that it couldn't be had. */
  async saveDocument(file: { filename: string; blob: Blob | null } | null): Promise<boolean> {
    try {
      if (!file?.blob) throw new Error('There is no document');
      await this.downloadFile(file.blob, file.filename);
      return true;
    } catch (error) {
      this.gLogger.warn('FileService:saveDocument', 'Cannot save document', error);
      const message = this.gTranslationService.translate('Common.FileService.Document.Error');
      this.gSnackbarService.error({ message });
      return false;
    }
  }

  /** The content as a data URL. */
  convertBlobToBase64(data: Blob): Promise<string> {
    return new Promise((resolve, reject) => {
      const reader = new FileReader();
      reader.onload = () => resolve(reader.result as string);
      reader.onerror = () => reject(reader.error as Error);
      reader.readAsDataURL(data);
    });
  }

  /** Lets the customer pick one photo, and uploads and holds it. */
  async loadPhotos(allowEditing = true): Promise<void> {
    const state = this.fState;
    // Android's picker needs no permission, and its plugin never answers where the camera's is declared.
    const isIPhone = Capacitor.getPlatform() === 'ios';
    const access = isIPhone ? await Camera.requestPermissions({ permissions: ['photos'] }) : null;
    let hasPicked = false;
    try {
      const picked = await Camera.getPhoto({
        source: CameraSource.Photos,
        resultType: CameraResultType.DataUrl,
        quality: 90,
        width: GREATEST_WIDTH,
        // Android leaves that to whatever application edits photos, and gives none back where there is no such.
        allowEditing: allowEditing && Capacitor.getPlatform() !== 'android',
      });
      hasPicked = true;
      const { dataUrl, format } = await redrawPhoto(picked);
      await this.fUploads.add(this.addPhoto(state, dataUrl, format));
    } catch (error) {
      if ((error as Error).message === CANCELLED) return;
      this.gLogger.warn('FileService:loadPhotos', 'Cannot load photo', error);
      if (!hasPicked && access?.photos === 'denied') return this.gPhoneSettingsService.tellPhotosRefused();
      await this.gNotificationService.alert({
        message: this.gTranslationService.translate('Common.FileService.Photo.Error'),
      });
    }
  }

  /** A photo that is on its way belongs to the form too. False when it wasn't taken, which the customer sees. */
  untilUploaded(): Promise<boolean> {
    return this.fUploads.untilDone();
  }

  /** Gives the platform's name for it. */
  uploadPhoto({ dataUrl }: Pick<PickedPhoto, 'dataUrl'>): Promise<string> {
    return this.gFileRepository.uploadFile(dataUrl.slice(dataUrl.indexOf(',') + 1));
  }

  removePhoto({ id }: Pick<PickedPhoto, 'id'>): void {
    this.fState.photos = this.fState.photos.filter((photo) => photo.id !== id);
  }

  /** Puts the photos in the place of those held. */
  addPhotosToState(photos: PickedPhoto[]): void {
    this.fState.photos = [...photos];
  }

  clearPhotos(): void {
    this.fState.photos = [];
  }

  resetError(): void {
    this.fState.isError = false;
  }

  photosRemainingSize(photos: PickedPhoto[] = []): number {
    return photos.reduce((rest, { size }) => rest - size, PHOTO_BUDGET);
  }

  getPhotoFileSize(dataUrl: string): number {
    return (dataUrl.length * 3) / 4 - 2;
  }

  /** Opens a document of the shop outside the application. */
  downloadPdfFile(path: string): void {
    const link = document.createElement('a');
    link.href = this.getFileUrl(path);
    link.target = '_blank';
    link.rel = 'noopener';
    link.click();
  }

  getFileUrl(path: string): string {
    return path.startsWith('http') ? path : this.addBaseUrl(path);
  }

  addBaseUrl(path: string): string {
    return `${this.gAppService.getConfig().baseUrl.replace(/\/$/, '')}/${path.replace(/^\//, '')}`;
  }

  temporaryThumbnail(resource: string, size: string): Promise<Thumbnail | null> {
    return this.gFileService.temporaryThumbnail(resource, size);
  }

  private async addPhoto(state: typeof this.fState, dataUrl: string, format: string): Promise<boolean> {
    const resource = await this.uploadPhoto({ dataUrl });
    const { photos } = state;
    const size = this.getPhotoFileSize(dataUrl);
    state.isError = size >= this.photosRemainingSize(photos);
    // Photos come and go, so their number tells no two apart.
    const id = Math.max(0, ...photos.map((photo) => photo.id)) + 1;
    if (!state.isError) photos.push({ id, format, dataUrl, size, resource });
    return !state.isError;
  }

  /** "pdf" for "/umowa.pdf?v=2"; null for a path without a full stop. */
  static getFileExtensionFromPath(path: string): string | null {
    return /\.([^.]*)$/.exec(path.split('?')[0])?.[1] ?? null;
  }
}
