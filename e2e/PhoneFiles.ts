import { refusal } from './refusal';

type Platform = 'android' | 'ios';

interface Written {
  path: string;
  data: string;
  directory: 'DOCUMENTS' | 'CACHE';
}

const FOLDERS = {
  android: { DOCUMENTS: '/storage/emulated/0/Documents', CACHE: '/data/user/0/pl.quendrix.mobile/cache' },
  ios: { DOCUMENTS: '/var/mobile/Containers/Data/Documents', CACHE: '/var/mobile/Containers/Data/Library/Caches' },
};
/** Android allows them in folders of its own only. */
const REFUSED_IN_DOCUMENTS = /[\\:*?"<>|]/;

/** What the application saves on the phone, and hands over to be read. */
export class PhoneFiles {
  /** By their address. */
  readonly saved = new Map<string, Buffer>();
  /** Addresses of the documents that were shown, the latest last. */
  readonly shown: string[] = [];
  /** An iPhone's reader covers the application until then. */
  closeReader: () => void = () => undefined;

  constructor(private readonly fPlatform: Platform) {}

  readonly filesystem = {
    writeFile: ({ path, data, directory }: Written) => {
      if (path.includes('/')) return refusal('OS-PLUG-FILE-0011', 'Missing parent directory');
      if (this.fPlatform === 'android' && directory === 'DOCUMENTS' && REFUSED_IN_DOCUMENTS.test(path))
        return refusal('OS-PLUG-FILE-0013', "'writeFile' failed with: open failed: EPERM (Operation not permitted)");
      const uri = `file://${FOLDERS[this.fPlatform][directory]}/${encodeURIComponent(path)}`;
      this.saved.set(uri, Buffer.from(data.slice(data.indexOf(',') + 1), 'base64'));
      return { uri };
    },
  };

  readonly opener = {
    open: ({ filePath }: { filePath: string }) => {
      if (!this.saved.has(filePath)) return refusal('9', 'File not found');
      this.shown.push(filePath);
      if (this.fPlatform === 'android') return null;
      return new Promise<null>((resolve) => (this.closeReader = () => resolve(null)));
    },
  };
}
