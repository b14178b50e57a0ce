/*
 * Mounts the upload field with the real FileService over a mocked repository, so that names,
 * limits and duplicates are tested through both of them without a server. show() plays the parent:
 * an uploaded entry is pushed into a reactive list that the field gets back as files. pick() hands
 * files to the input and waits until the field is idle, after which a test reads the list, the
 * shown text or the repository's calls.
 */
import { nextTick, reactive } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import UIButton from '../UI/Controls/UIButton.vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { FileService, type UploadedFile } from '@/services/common/files/FileService';
import { Common } from '@/services/common/identifiers';
import { UI } from '@/services/ui/identifiers';
import CommonFieldDragAndDrop from './CommonFieldDragAndDrop.vue';

const MEBIBYTE = 1_048_576;

const uploadFile = vi.fn(async (_content: string) => 'resource');
const removeFile = vi.fn(async (_resource: string) => undefined);
beforeEach(() => {
  // Forgets the calls but keeps the implementation, so an upload still answers 'resource'.
  uploadFile.mockClear();
  removeFile.mockClear();
});

const file = (name: string, size = 3, type = '') => new File(['x'.repeat(size)], name, { type });
const sixFiles = Array.from({ length: 6 }, (_, index) => file(String(index)));

function show(props: object = {}, panel: Record<string, string> = {}) {
  const files = reactive<UploadedFile[]>([]);
  const onRemove = vi.fn();
  const { element, find } = mountComponent(CommonFieldDragAndDrop, {
    props: { files, onUpload: (entry: UploadedFile) => files.push(entry), onRemove, ...props },
    bind: (container) => {
      container.bindMock(Korvo.Logger, { error: vi.fn() });
      container.bindMock(Korvo.TranslationService, {
        // Gives the last part of the key followed by the values, so a key ending in
        // duplicateFileError with the value a.png reads "duplicateFileError a.png".
        translate: (key, values) => [key.split('.').at(-1), ...Object.values(values ?? {})].join(' '),
        translateChoice: (key, count) => `${key} ${count}`,
      });
      container.bindMock(Common.ControlPanelService, { getValue: async (key) => panel[key] ?? null });
      container.bindMock(Common.FileRepository, { uploadFile, removeFile });
      container.bindMock(UI.ClientService, { isDesktop: false });
      container.bind(Korvo.Events, Events);
      container.bind(Common.FileService, FileService);
    },
    install: (app) => {
      app.component('UIButton', UIButton);
      app.component('UIIcon', { render: () => null });
      app.component('UIAlert', (_props: object, { slots }: { slots: { default?: () => unknown } }) =>
        slots.default?.(),
      );
    },
  });
  return {
    files,
    onRemove,
    find,
    text: () => element.textContent,
    pick: async (...picked: File[]) => {
      const picker = find<HTMLInputElement>('input');
      // A FileList cannot be constructed, so the getter hands out the array in its place.
      vi.spyOn(picker, 'files', 'get').mockReturnValue(picked as unknown as FileList);
      picker.dispatchEvent(new Event('change'));
      // Lets the change handler get going first; otherwise the next wait could find no .is-loading
      // because the work had not begun.
      await new Promise((resolve) => setTimeout(resolve));
      await vi.waitFor(() => expect(find('.is-loading')).toBeNull());
    },
  };
}

it('uploads each file under a name of its own', async () => {
  // The clock stands still, so the names can differ only by what is added to it: nothing for the
  // first file, 1 for the second, 2 for the third.
  vi.spyOn(Date, 'now').mockReturnValue(1_773_651_600_000);
  const { files, pick, text } = show();
  await pick(file('image.jpg'), file('image.jpg', 4), file('.env'));
  expect(files.map((entry) => entry.file?.name)).toEqual([
    'image-1773651600000.jpg',
    'image-1773651600001.jpg',
    '.env-1773651600002',
  ]);
  expect(text()).toContain('uploadSuccess 3');
});

it.each([
  ['one file over the limit', [file('a', MEBIBYTE + 1)], 'fileSizeError 1'],
  ['files that are too large together', [file('a', MEBIBYTE), file('b')], 'filesSizeError 1'],
  ['more files than allowed', sixFiles, 'maxFileAmountExceeded 1 5'],
  ['an application', [file('a.apk', 3, 'application/vnd.android.package-archive')], 'fileTypeError'],
])('refuses %s before anything is sent', async (_what, picked, message) => {
  // The total may be 1,048,576 bytes: one file of 1,048,577 is over it alone, while 1,048,576 and
  // 3 are over it as a sum. The panel gives no number of files here, yet six are refused.
  const { pick, text } = show({}, { file_validation_total_max_size_bytes: String(MEBIBYTE) });
  // The panel answers through a promise, so its limits need a moment to arrive before files are
  // picked.
  await nextTick();
  await pick(...picked);
  expect(text()).toContain(message);
  expect(uploadFile).not.toHaveBeenCalled();
});

it('follows the limits of the shop, where 0 is none', async () => {
  const { files, pick } = show({}, { file_validation_total_files: '0' });
  await nextTick();
  await pick(...sixFiles);
  expect(files).toHaveLength(6);
});

it('takes no more files than the field may hold', () => {
  const savedFiles = sixFiles.map(({ name, size }) => ({ name, size }));
  expect(show({ savedFiles }).find('input')).not.toBeNull();
  // The input goes as soon as the limit is reached, at six of six.
  expect(show({ savedFiles, maxFileAmount: 6 }).find('input')).toBeNull();
});

it('takes a file once, and the others although one fails', async () => {
  const { files, pick, text } = show();
  await pick(file('a.png'));
  await pick(file('a.png'));
  expect(text()).toContain('duplicateFileError a.png');
  // Rejects a single call: b.png fails, c.png still goes through, and with a.png the list holds
  // two.
  uploadFile.mockRejectedValueOnce(new Error('offline'));
  await pick(file('b.png'), file('c.png'));
  expect(files).toHaveLength(2);
  expect(text()).toContain('fileAddError');
});

it('tells the sizes of saved files', () => {
  // 1,048,575 / 1024 is a little under 1024 and is shown as 1024kB; one byte more changes the unit
  // and gives 1MB.
  const sizes = [MEBIBYTE - 1, MEBIBYTE].map((size) => ({ name: `${size}.pdf`, size }));
  const { text } = show({ savedFiles: sizes });
  expect(text()).toMatch(/1024kB[^]*1MB/);
});

it('puts a new file in the place of the only one', async () => {
  const { files, onRemove, pick } = show({ isMultipleFilesField: false });
  await pick(file('a.png'));
  const [first] = files;
  await pick(file('b.png'));
  expect(removeFile).toHaveBeenCalledWith(first.resource, undefined);
  // This onRemove takes nothing out of the list, so the test checks that the parent is told which
  // entry to drop.
  expect(onRemove).toHaveBeenCalledWith(first);
});
