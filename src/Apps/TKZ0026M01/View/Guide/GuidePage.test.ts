import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Content } from '@/services/content/identifiers';
import { startShop } from '../../start/testing/startShop';
import GuidePage from './GuidePage.vue';

it('is shared under its whole address, since phones refuse a path', async () => {
  const { container } = await startShop();
  const guidePath = '/poradniki/telewizory/jaki-telewizor-wybrac';
  mountComponent(GuidePage, {
    container,
    props: { guidePath },
    install(app) {
      for (const name of ['PageFrame', 'ViewLoading']) app.component(name, () => null);
    },
  });
  const editorContent = container.get(Content.EditorContentService);
  await vi.waitFor(() => expect(editorContent.currentUrl).toBe(location.origin + guidePath));
});
