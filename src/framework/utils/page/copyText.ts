import { Clipboard } from '@/framework/device/plugins';

/** Completes once the text is on the device's clipboard. */
export const copyText = (text: string): Promise<void> => Clipboard.write({ string: text });

/** Copies what a field holds, and shows the customer what that was. */
export function selectAndCopy(input: HTMLInputElement | HTMLTextAreaElement): Promise<void> {
  input.select();
  return copyText(input.value);
}
