import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';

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

interface ImageOptions {
  /** The shop's media cache serves it. */
  useHack?: boolean;
  /** The platform's address is a path of the shop. */
  useBaseUrlWithApi?: boolean;
  /** The path is one of the shop, and has no sizes. */
  useCustomUrl?: boolean;
}

/** Knows the addresses of the platform's pictures. */
export class ImageService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  @Serializable('Content:ImageService.state') private readonly fState = { directImageHack: false };

  /** From now on the shop's media cache serves all pictures. */
  setDirectImageHack(isDirect: boolean): void {
    this.fState.directImageHack = isDirect;
  }

  getBaseUrl(): string {
    return this.gAppService.getConfig().api.url;
  }

  /** The platform serves the picture unless an option says otherwise. Null without a path. */
  transform(path: string | null | undefined, filter: ImageFilter, options: ImageOptions = {}): string | null {
    if (!path) return null;
    // Galleries hold whole addresses, unless a request asked for simple links.
    if (/^https?:[/][/]/.test(path)) return path;
    if (options.useHack || this.fState.directImageHack) return `${this.shop}/media/cache/${filter}/${path}`;
    const thumbnail = `${this.getBaseUrl()}/images/${filter}/thumbnails/${path.replace(/^[/]/, '')}`;
    if (options.useBaseUrlWithApi) return new URL(thumbnail, this.shop).href;
    return options.useCustomUrl ? this.shop + path : thumbnail;
  }

  /** Under an address that names the offer. */
  transformSeo(path: string | null | undefined, filter: ImageFilter, offerId: number): string | null {
    if (!path) return null;
    if (this.fState.directImageHack) return `${this.shop}/offer/media/cache/${filter}/${path}`;
    return `${this.getBaseUrl()}/images/offer-${offerId}/seo/${filter}/thumbnails/${path.replace(/^[/]/, '')}`;
  }

  private get shop(): string {
    return this.gAppService.getConfig().baseUrl.replace(/[/]$/, '');
  }
}
