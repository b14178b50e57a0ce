/*
 * Holds the keys under which the container keeps the content services. The classes are imported as
 * types only, so a module that needs a key doesn't load the implementations with it. Each key
 * carries its class as a type parameter, and `contentLoader` pairs keys with the classes
 * themselves.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { AdServerRepository } from './AdServerRepository';
import type { AdServerService } from './AdServerService';
import type { BreadcrumbRepository, BreadcrumbsService } from './BreadcrumbsService';
import type { CMSRepository } from './CMSRepository';
import type { CMSService } from './CMSService';
import type { EditorContentService } from './EditorContentService';
import type { ImageService } from './ImageService';
import type { LandingPageService } from './LandingPageService';
import type { OndrelHTMLService } from './OndrelHTMLService';
import type { InteliwiseService } from './InteliwiseService';
import type { PageRepository } from './PageRepository';

/**
 * The texts can't be derived from the property names: some begin with `Editor:` or an
 * application's code instead of `Content:`. Look a key up through this object rather than spelling
 * its text.
 */
export const Content = {
  AdServerRepository: createServiceIdentifier<AdServerRepository>('Content:AdServerRepository'),
  AdServerService: createServiceIdentifier<AdServerService>('Content:AdServerService'),
  BreadcrumbRepository: createServiceIdentifier<BreadcrumbRepository>('Content:BreadcrumbRepository'),
  BreadcrumbsService: createServiceIdentifier<BreadcrumbsService>('Content:BreadcrumbsService'),
  CMSRepository: createServiceIdentifier<CMSRepository>('Content:CMSRepository'),
  CMSService: createServiceIdentifier<CMSService>('Content:CMSService'),
  EditorContentService: createServiceIdentifier<EditorContentService>('Editor:EditorContentService'),
  ImageService: createServiceIdentifier<ImageService>('Content:ImageService'),
  InteliwiseService: createServiceIdentifier<InteliwiseService>('TKZ0026A00:InteliwiseService'),
  LandingPageService: createServiceIdentifier<LandingPageService>('TKZ0026M01:LandingPageService'),
  OndrelHTMLService: createServiceIdentifier<OndrelHTMLService>('Content:OndrelHTMLService'),
  PageRepository: createServiceIdentifier<PageRepository>('Content:PageRepository'),
};
