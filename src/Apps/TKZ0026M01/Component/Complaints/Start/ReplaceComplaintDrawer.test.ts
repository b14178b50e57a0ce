import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { COMPLAINT_TOKEN_KEY } from '@/api/requestHeaders';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { ChunkFailedEvent } from '@/framework/app/events';
import { Deferred } from '@/framework/events/Deferred';
import { Korvo } from '@/framework/identifiers';
import { STEP_VIEWS } from '@/services/complaints/contract/stepViews';
import { Complaints } from '@/services/complaints/identifiers';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import ReplaceComplaintDrawer from './ReplaceComplaintDrawer.vue';

async function withUnfinished() {
  const { container, events } = await startShop({ chunks: ['Complaints'] });
  container.get(Korvo.UserStorage).setAsPlain(COMPLAINT_TOKEN_KEY, 'token');
  const unfinished = container.get(Complaints.UnfinishedComplaintService);
  unfinished.keep({ purchase: { number: '1' }, step: STEP_VIEWS[2], answers: { description: 'Nie działa.' } });
  return { container, events, unfinished };
}

it('takes the wish to go on for the answer to that question alone', async () => {
  const { container, unfinished } = await withUnfinished();
  const resumed = new Deferred<boolean>();
  const utils = container.get(Complaints.ComplaintUtilsService);
  const resume = vi.spyOn(utils, 'resumeComplaint').mockReturnValue(resumed.promise);
  mountComponent(ReplaceComplaintDrawer, { container, install: installGlobalComponents });
  const buttons = () => [...document.querySelectorAll<HTMLButtonElement>('.drawer button')];
  const replaceButton = () => buttons().find(({ textContent }) => textContent?.includes('unfinished.replace'));

  void unfinished.askToReplace();
  await vi.waitFor(() => expect(replaceButton()).toBeDefined());
  buttons()
    .find(({ textContent }) => textContent?.includes('unfinished.resume'))!
    .click();
  await vi.waitFor(() => expect(replaceButton()!.disabled).toBe(true));
  unfinished.answerReplacement('none');
  await nextTick();
  void unfinished.askToReplace();
  await vi.waitFor(() => expect(replaceButton()?.disabled).toBe(false));
  expect(resume.mock.lastCall![0]!()).toBe(false);
  resumed.resolve(false);
  await resumed.promise;
  await nextTick();
  expect(document.querySelector('.drawer [role=alert]')).toBeNull();
  expect(unfinished.isReplacementAsked).toBe(true);
});

it('leaves nobody waiting who can’t be asked, since its code didn’t come', async () => {
  const { events, unfinished } = await withUnfinished();
  const wish = unfinished.askToReplace();
  events.publish(ChunkFailedEvent, { isGone: false });
  expect(await wish).toBe('none');
});
