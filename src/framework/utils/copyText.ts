import { Clipboard } from '@/framework/device/plugins';

/** Completes once the text is on the device's clipboard. */
export const copyText = (text: string): Promise<void> => Clipboard.write({ string: text });
