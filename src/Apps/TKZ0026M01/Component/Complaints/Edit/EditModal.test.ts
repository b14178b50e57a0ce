import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import EditModal from './EditModal.vue';

const tap = async (text: string) => {
  const buttons = [...document.querySelectorAll('button')].filter(({ textContent }) => textContent?.includes(text));
  buttons.at(-1)!.click();
  await vi.waitFor(() => expect(document.querySelector('[inert]')).toBeNull());
};

async function open({ hasChanges = false, isSaved = true, isRestored = true } = {}) {
  const { container } = await startShop({ chunks: ['ComplaintWizard'] });
  const props = {
    isOpen: true,
    hasChanges: () => hasChanges,
    onClose: vi.fn(),
    save: vi.fn(async () => isSaved),
    restore: vi.fn(async () => isRestored),
  };
  mountComponent(EditModal, { props, container, install: installGlobalComponents });
  await vi.waitFor(() => expect(document.querySelector('.edit-modal')).not.toBeNull());
  return props;
}

const alert = () => document.querySelector('.edit-modal [role="alert"]');

it('stays open with a message when saving fails', async () => {
  const failed = await open({ isSaved: false });
  await tap('Complaints.modal.save');
  await vi.waitFor(() => expect(alert()).not.toBeNull());
  expect(failed.onClose).not.toHaveBeenCalled();
});

it('takes back what was chosen also when nothing was typed', async () => {
  const unchanged = await open();
  await tap('Complaints.modal.cancel');
  await vi.waitFor(() => expect(unchanged.onClose).toHaveBeenCalledOnce());
  expect(unchanged.restore).toHaveBeenCalledOnce();
});

it('asks before it drops changes, and stays when they couldn’t be taken back', async () => {
  const changed = await open({ hasChanges: true, isRestored: false });
  await tap('Complaints.modal.cancel');
  expect(changed.restore).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(document.body.textContent).toContain('Common.closeConfirmationModal.cancel'));
  await tap('Common.closeConfirmationModal.cancel');
  await vi.waitFor(() => expect(alert()).not.toBeNull());
  expect(changed.onClose).not.toHaveBeenCalled();
});
