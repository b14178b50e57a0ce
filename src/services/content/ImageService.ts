import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

/** The sizes and formats in which the platform serves pictures. */
export type ImageFilter =
  | 'search'
  | 'gallery_xml'
  | 'accessories_140_137'
  | 'gallery_545_400'
  | 'gallery_710_460'
  | 'gallery_670_700'
  | 'gallery_500_500'
  | 'gallery_1000_800'
  | 'gallery_200_300'
  | 'gallery_230_220'
  | 'gallery_290_300'
  | 'gallery_330_515'
  | 'gallery_330_515_alpha'
  | 'gallery_515_430_alpha'
  | 'gallery_260_260'
  | 'gallery_345_460'
  | 'gallery_345_460_alpha'
  | 'gallery_350_257'
  | 'gallery_209_189'
  | 'gallery_150_150'
  | 'gallery_100_91'
  | 'gallery_100_100'
  | 'gallery_450'
  | 'categories_220_220'
  | 'gallery_100_75'
  | 'gallery_50_50'
  | 'gallery'
  | 'gallery_680_480'
  | 'filemanager'
  | 'filemanager_test'
  | 'filemanager_120'
  | 'filemanager_450'
  | 'filemanager_original'
  | 'filemanager_108_72'
  | 'filemanager_209_189'
  | 'filemanager_216_144'
  | 'filemanager_230_220'
  | 'filemanager_270_200'
  | 'filemanager_380_380'
  | 'filemanager_345_460'
  | 'filemanager_340_235'
  | 'filemanager_345_460_alpha'
  | 'filemanager_260_260'
  | 'filemanager_330_515'
  | 'filemanager_330_515_alpha'
  | 'filemanager_515_430_alpha'
  | 'filemanager_545_400'
  | 'filemanager_original_jpg'
  | 'buy_back_48_48'
  | 'buy_back_96_96'
  | 'buy_back_80_80'
  | 'buy_back_180_180'
  | 'device_buyback_landing_page_original_jpg';

/** Knows the addresses of the platform's pictures. */
export class ImageService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  /** With `useHack` the shop's media cache serves the picture, else the platform. Null without a path. */
  transform(path: string | null | undefined, filter: ImageFilter, { useHack = false } = {}): string | null {
    if (!path) return null;
    const { baseUrl, api } = this.gAppService.getConfig();
    if (useHack) return `${baseUrl.replace(/\/$/, '')}/media/cache/${filter}/${path}`;
    return `${api.url}/images/${filter}/thumbnails/${path.replace(/^\//, '')}`;
  }
}
