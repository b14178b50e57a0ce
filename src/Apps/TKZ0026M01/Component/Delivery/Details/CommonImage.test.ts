import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Content } from '@/services/content/identifiers';
import { ImageService } from '@/services/content/ImageService';
import CommonImage from './CommonImage.vue';

it('asks for the picture of a carrier where the shop keeps its icons', () => {
  const { find } = mountComponent(CommonImage, {
    props: { image: 'transports/courier.svg' },
    bind(services) {
      services.bind(Content.ImageService, ImageService);
      services.bindMock(Korvo.AppService, {
        getConfig: () => ({ baseUrl: 'https://shop.test/', api: { url: 'https://shop.test/api' } }) as never,
      });
    },
  });
  expect(find('img').getAttribute('src')).toBe(
    'https://shop.test/media/cache/filemanager_original/transports/courier.svg',
  );
});
