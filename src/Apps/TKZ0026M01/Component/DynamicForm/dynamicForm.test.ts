import { h, nextTick, ref } from 'vue';
import { describe, expect, it, vi } from 'vitest';
import { installBaseComponents } from '../UI/baseComponents';
import { installFirstComponents } from '../UI/firstComponents';
import { installLaterComponents, laterComponents } from '../UI/laterComponents';
import { startShop } from '../../start/testing/startShop';
import { SessionLostEvent, SessionRefusedEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { CustomerLeftEvent } from '@/services/customer/events';
import { DynamicForms } from '@/services/dynamicForms/identifiers';
import { Login } from '@/services/login/identifiers';
import { UI } from '@/services/ui/identifiers';
import { Korvo } from '@/framework/identifiers';
import { EVERY_FIELD_FORM } from '../../../../../sandbox/model/shop/contactForms';
import type { DynamicForm } from '@/Core/ContactCenter/Component/DynamicForm.vue';

/** As screens place it. */
async function show(customer?: string) {
  const shop = await startShop({ chunks: ['DynamicForms', 'Login'], customer });
  const form = ref<DynamicForm>();
  const isOpen = ref(true);
  const orderKey = ref<string>();
  const onLoad = vi.fn();
  const attributes = { ref: form, id: EVERY_FIELD_FORM, type: 'kontakt', onLoad };
  const render = () => isOpen.value && h(laterComponents.UIDynamicForm, { ...attributes, orderKey: orderKey.value });
  const mounted = mountComponent(render, {
    container: shop.container,
    install(app) {
      for (const install of [installFirstComponents, installBaseComponents, installLaterComponents]) install(app);
    },
  });
  const choices = () => [...mounted.element.querySelectorAll<HTMLInputElement>('[type=radio]')];
  await vi.waitFor(() => expect(choices()).toHaveLength(3), 10_000);
  expect(onLoad).toHaveBeenCalledOnce();
  const model = shop.container.get(DynamicForms.DynamicFormService).formModel!;
  return { ...shop, ...mounted, choices, isOpen, orderKey, model, form: () => form.value! };
}

it('shows the fields that the answers ask for, and tells them to whoever placed it', async () => {
  const { element, choices, model, form } = await show();
  expect(element.textContent).not.toContain('NIP');
  choices()[1].click();
  await vi.waitFor(() => expect(element.textContent).toContain('NIP'));

  model.setValue(815, 'inny');
  await nextTick();
  model.setValue(817, 'Coś jeszcze');
  expect(form().formDump[817]).toEqual(['Coś jeszcze']);
  model.setValue(815, 'produkt');
  await nextTick();
  expect(form().formDump[817]).toEqual([]);
  expect(form().formFields.map(({ name }) => name)).toContain('consentForm');
});

it('says what the platform has against a field that it doesn’t show', async () => {
  const { element, model } = await show();
  model.setValidationErrors(803, 'Brak numeru firmy');
  await nextTick();
  expect(element.querySelector('[role=alert]')?.textContent).toContain('Brak numeru firmy');
});

it('agrees to what is read and to what is ticked, never to what nobody sees', async () => {
  const { element, model } = await show();
  const [all, first] = element.querySelectorAll<HTMLInputElement>('.field-consents [type=checkbox]');
  expect(model.buildFormData().consents).toEqual(['21']);
  all.click();
  expect(model.buildFormData().consents).toEqual(['21', '22', '23']);
  all.click();
  expect(model.buildFormData().consents).toEqual([]);
  first.click();
  expect(model.buildFormData().consents).toEqual(['21', '22']);
});

it('is empty for the next customer, but for what goes without saying', async () => {
  const { container, model } = await show();
  model.setValue(821, 'Moja sprawa');
  model.addAttachment(825, { name: 'zdjecie.png', size: 10 }, 'zdjecie');
  await container.get(Korvo.Events).trigger(CustomerLeftEvent, { isSessionLost: false });
  await nextTick();
  expect([model.getValue(821), model.getAttachments()]).toEqual(['', []]);
  expect(model.buildFormData().consents).toEqual(['21']);
});

describe('a letter that was begun', () => {
  const ANNA = 'anna@example.test';
  const OTHER = 'plus@example.test';
  const LETTER = 'Moja sprawa';

  async function write(customer?: string) {
    const shown = await show(customer);
    const { container, events, model, isOpen, form } = shown;
    model.setValue(813, '61109010140000071219812874');
    model.setValue(815, 'inny');
    await nextTick();
    model.setValue(817, 'Coś jeszcze');
    model.setValue(821, LETTER);
    model.setValue(901, 'KOD');
    const logIn = async (email: string) => {
      const login = container.get(Login.LoginService);
      Object.assign(login.state.form, { email, password: 'Haslo123' });
      await login.login(true);
      await login.postLogin(false);
    };
    return {
      ...shown,
      logIn,
      values: () => [813, 815, 817, 821, 901].map((id) => model.getValue(id)),
      logOut: () => container.get(Login.LoginService).customerLogout(),
      loseSession: async () => {
        container.get(Ondrel.OndrelRequestStorage).setAuthCredentials(null);
        await events.trigger(SessionRefusedEvent);
        await events.trigger(SessionLostEvent);
      },
      /** The platform refuses what is sent once the customer has left the form. */
      leaveWhileSending: async (meanwhile: () => Promise<void> = nextTick) => {
        vi.spyOn(model, 'submit').mockImplementation(async () => {
          isOpen.value = false;
          await nextTick();
          await meanwhile();
          return false;
        });
        await form().handleSubmit();
        return container.get(UI.SnackbarService).state.snackbars.map(({ props }) => props.message);
      },
      reopen: async () => {
        isOpen.value = true;
        await vi.waitFor(() => expect(shown.choices()).toHaveLength(3));
        return container.get(DynamicForms.DynamicFormService).formModel!;
      },
    };
  }

  it('waits for its customer after a lost session, without what nobody writes down', async () => {
    const { loseSession, logIn, values } = await write(ANNA);
    await loseSession();
    expect(values()).toEqual(['', '', '', '', '']);
    expect(JSON.stringify({ ...localStorage })).not.toContain(LETTER);
    await logIn(ANNA);
    await vi.waitFor(() => expect(values()).toEqual(['', 'inny', 'Coś jeszcze', LETTER, '']));
    expect(JSON.stringify({ ...localStorage })).not.toContain(LETTER);
  });

  it.each(['another customer', 'a logout'])('is gone after %s', async (end) => {
    const { loseSession, logIn, logOut, values } = await write(ANNA);
    await loseSession();
    await logIn(end === 'a logout' ? ANNA : OTHER);
    await logOut();
    await logIn(ANNA);
    await nextTick();
    expect(values()).toEqual(['', '', '', '', '']);
    expect(JSON.stringify({ ...localStorage })).not.toContain(LETTER);
  });

  it('is sent once, though the session is lost while its thanks are shown', async () => {
    const { loseSession, logIn, model, values } = await write(ANNA);
    vi.spyOn(model, 'hasResult', 'get').mockReturnValue(true);
    await loseSession();
    await logIn(ANNA);
    await nextTick();
    expect(values()).toEqual(['', '', '', '', '']);
  });

  it('waits for the next opening when it was left and then refused, also for a guest who logs in', async () => {
    const { leaveWhileSending, logIn, reopen } = await write();
    expect(await leaveWhileSending()).toEqual(['DynamicForm.error.kept']);
    await logIn(ANNA);
    const model = await reopen();
    await vi.waitFor(() => expect(model.getValue(821)).toBe(LETTER));
  });

  it('comes back for the order that it is about, and for no other', async () => {
    const { isOpen, leaveWhileSending, orderKey, reopen } = await write(ANNA);
    orderKey.value = 'first';
    await nextTick();
    await leaveWhileSending();
    orderKey.value = 'second';
    const other = await reopen();
    isOpen.value = false;
    await nextTick();
    orderKey.value = 'first';
    const model = await reopen();
    await vi.waitFor(() => expect(model.getValue(821)).toBe(LETTER));
    expect(other.getValue(821)).toBe('');
  });

  it.each(['its customer logs out', 'another one logs in in another window'])(
    'is kept for nobody when %s while it is sent',
    async (end) => {
      const { container, leaveWhileSending, logOut } = await write(ANNA);
      const logInElsewhere = async () => {
        vi.spyOn(container.get(Ondrel.OndrelRequestStorage), 'isOtherCustomerStored', 'get').mockReturnValue(true);
      };
      const told = await leaveWhileSending(end.startsWith('its') ? logOut : logInElsewhere);
      expect(told).toEqual(['DynamicForm.error.notSent']);
      expect(JSON.stringify({ ...localStorage })).not.toContain(LETTER);
    },
  );
});
