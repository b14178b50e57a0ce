import { watch } from 'vue';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { FileService } from '@/services/common/files/FileService';
import { Common } from '@/services/common/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import type { PickedPhoto } from '@/services/device/files/MobileFileService';
import type { ReturnRun } from './returnRun';

type Runs = Record<string, ReturnRun>;

const STORAGE_KEY = 'ReturnDrafts:runs';
const THUMBNAIL_SIZE = '150x150';

/** The platform tells the most of it anew, and an account's number is never written down. */
const UNWRITTEN = ['orderData', '_embedded', 'offer', 'dataUrl', 'bankAccountNumber'];
const textOf = (value: ReturnRun | Runs) =>
  JSON.stringify(value, (key, part: unknown) => (UNWRITTEN.includes(key) ? undefined : part));

/**
 * The returns that were begun and not sent, by their orders. They outlast the form and the application, and a lost
 * session too, for the same customer.
 */
export class ReturnDrafts {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;
  @inject(Common.FileService) readonly gFileService!: FileService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  private fRuns: Runs | null = null;
  private fOpen: ReturnRun | null = null;
  /** What was open when the session was lost. */
  private fLost: ReturnRun | null = null;
  private fUnfollow = () => {};

  private get runs(): Runs {
    return (this.fRuns ??= this.stored);
  }

  private get stored(): Runs {
    return this.gUserStorage.get<Runs>(STORAGE_KEY) ?? {};
  }

  /** What this customer, or a guest, has begun of the order's return. */
  async find(orderHash: string): Promise<ReturnRun | null> {
    const run = this.runs[orderHash];
    if (!run || !this.isOwn(run)) return null;
    run.form.bankAccountNumber ??= '';
    for (const item of run.refundItems) item.attachmentsExtended = await this.withPictures(item.attachmentsExtended);
    return run;
  }

  /** Keeps the return from the customer's next change on. */
  follow(run: ReturnRun): void {
    this.unfollow();
    this.fOpen = run;
    this.fUnfollow = watch(
      () => textOf(run),
      () => this.keep(run),
    );
  }

  /** It is sent. Who has logged in in another window meanwhile may be its customer, and would find it again. */
  drop(run: ReturnRun): void {
    if (this.fOpen === run) this.unfollow();
    delete this.runs[run.hash];
    const { stored } = this;
    delete stored[run.hash];
    this.store(stored);
  }

  /** After a login: what the same customer was filling in when their session was lost. That of another is gone. */
  takeBack(): ReturnRun | null {
    const lost = this.fLost;
    this.fLost = null;
    this.fRuns = { ...this.stored, ...this.ownRuns };
    // What they began as a guest is no other guest's from now on.
    for (const run of [this.fOpen ?? [], Object.values(this.ownRuns)].flat())
      run.customerId = this.gCustomerService.userId;
    this.write();
    return lost && this.isOwn(lost) ? lost : null;
  }

  /** What is on the phone goes by itself. A session can be lost before it is known whose it was. */
  @OnEvent(CustomerLeftEvent)
  handleCustomerLeft({ isSessionLost }: CustomerLeftEvent): void {
    const waits = (run: ReturnRun | null) => isSessionLost && Boolean(run?.customerId);
    this.fLost = waits(this.fOpen) ? this.fOpen : null;
    this.fRuns = Object.fromEntries(Object.entries(this.runs).filter(([, run]) => waits(run)));
    this.unfollow();
    // The platform knows uploads by their session.
    for (const run of Object.values(this.runs)) run.arePhotosLost = true;
  }

  private keep(run: ReturnRun): void {
    this.runs[run.hash] = run;
    this.write();
  }

  private write(): void {
    // The customer of another window would find it.
    if (!this.gOndrelRequestStorage.isOtherCustomerStored) this.store(this.ownRuns);
  }

  private store(runs: Runs): void {
    if (Object.keys(runs).length === 0) this.gUserStorage.remove(STORAGE_KEY);
    else this.gUserStorage.setAsPlain(STORAGE_KEY, textOf(runs), { isBegun: true });
  }

  private unfollow(): void {
    this.fUnfollow();
    this.fOpen = null;
  }

  private get ownRuns(): Runs {
    return Object.fromEntries(Object.entries(this.runs).filter(([, run]) => this.isOwn(run)));
  }

  /** Whoever logs in goes on with what they began as a guest. */
  private isOwn({ customerId }: ReturnRun): boolean {
    return customerId === 0 || customerId === this.gCustomerService.userId;
  }

  /** After a restart the platform alone has them. One that it has no more is gone. */
  private async withPictures(photos: PickedPhoto[]): Promise<PickedPhoto[]> {
    const loaded = photos.map(async (photo) => {
      if (photo.dataUrl) return photo;
      const picture = await this.gFileService.temporaryThumbnail(photo.resource, THUMBNAIL_SIZE);
      return picture && { ...photo, dataUrl: `data:${picture.mime_type};base64,${picture.content}` };
    });
    return (await Promise.all(loaded)).filter((photo) => photo !== null);
  }
}
