import { Capacitor } from '@capacitor/core';
import { App, Device } from '@/framework/device/startPlugins';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { BeforeRequestEvent, StartComplaintProcessEvent } from './events';
import { Ondrel } from './identifiers';
import type { OndrelRequestStorage } from './OndrelRequestStorage';
import { COMPLAINT_TOKEN_KEY, RequestHeader } from './requestHeaders';

/** The headers by which the platform knows the application, the device and the complaint being written. */
export class MobileRequestHeadersService {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  @OnEvent(FrontReadyEvent)
  addAppMarker(): void {
    this.gOndrelRequestStorage.addHeader(RequestHeader.APP_MARKER, '1');
  }

  @OnEvent(StartComplaintProcessEvent)
  renewComplaintToken(): void {
    this.gUserStorage.setAsPlain(COMPLAINT_TOKEN_KEY, generateUniqueId(), { ofCustomer: true });
  }

  @OnEvent(BeforeRequestEvent)
  async handleBeforeRequest({ context, requestData: { headers, url } }: BeforeRequestEvent): Promise<void> {
    const complaintToken = this.gUserStorage.getAsPlain(COMPLAINT_TOKEN_KEY);
    if (complaintToken && url.includes('refund')) headers.set(RequestHeader.COMPLAINT_TOKEN, complaintToken);
    if (context.addDeviceInfo) headers.set(RequestHeader.DEVICE_INFO, JSON.stringify(await readDeviceInfo()));
    else headers.delete(RequestHeader.DEVICE_INFO);
  }
}

async function readDeviceInfo() {
  if (!Capacitor.isNativePlatform()) return { version: navigator.userAgent, os: 'web', 'device-name': 'webapp' };
  const [{ version }, { name, model, platform }] = await Promise.all([App.getInfo(), Device.getInfo()]);
  return { version, os: platform, 'device-name': encodeURIComponent(name || model) };
}
