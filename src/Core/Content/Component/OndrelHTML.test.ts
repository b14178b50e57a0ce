import { createApp, defineComponent, onUnmounted, type Component } from 'vue';
import { expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import type { ServiceIdentifier } from '@/framework/ioc';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { EditorContentService } from '@/services/content/EditorContentService';
import { Content } from '@/services/content/identifiers';
import { Links } from '@/services/links/identifiers';
import { Menu } from '@/services/menu/identifiers';
import OndrelHTML from './OndrelHTML.vue';

const shown = new Set<number>();
const UIDynamicForm = defineComponent({
  inheritAttrs: false,
  props: { id: { type: Number, required: true } },
  setup({ id }) {
    shown.add(id);
    onUnmounted(() => shown.delete(id));
    return () => 'Formularz';
  },
});

const place = (attributes: string) => `<p class="e-form-placeholder" ${attributes}>Miejsce</p>`;

it('keeps a form in each place for one, for as long as the content is there', async () => {
  const createForm = vi.fn((root: Component, props: object = {}) =>
    createApp(root, { ...props }).component('UIDynamicForm', UIDynamicForm),
  );
  const { element, props } = mountComponent(OndrelHTML, {
    props: {
      content: place('data-form-id="12" data-form-type="contact"') + place('data-form-id="13"'),
      initWhenVisible: false,
      alwaysVisible: true,
      dynamicFormInjects: { isNewInput: true },
    },
    bind: (container) => {
      const { AppService, Logger, ViewStackController } = Korvo;
      const others = [AppService, Logger, ViewStackController, Content.LandingPageService, Menu.MenuRepository];
      for (const service of [...others, ...Object.values(Links)]) {
        container.bindMock(service as ServiceIdentifier<object>, {});
      }
      container.bindMock(Korvo.Events, { publish: vi.fn() });
      container.bindMock(Korvo.AppRunner, { createApp: createForm });
      container.bindMock(Content.OndrelHTMLService, {
        processHTMLContent: async (html) => html,
        runScripts: async () => undefined,
      });
      container.bind(Content.EditorContentService, EditorContentService);
    },
  });
  await vi.waitFor(() => expect(element.textContent).toBe('FormularzMiejsce'));
  const options = { id: 12, type: 'contact', alwaysVisible: true, scrollAfterSubmit: false };
  expect(createForm.mock.lastCall).toEqual([expect.anything(), expect.objectContaining(options), { isNewInput: true }]);

  props.content = place('data-form-id="14" data-form-type="contact"');
  await vi.waitFor(() => expect([...shown]).toEqual([14]));
});
