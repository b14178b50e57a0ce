/*
 * Pairs content keys with their classes, which are imported here as values, so importing this
 * module loads the implementations too.
 */
import type { Container } from '@/framework/ioc';
import { AdServerService } from './AdServerService';
import { CMSRepository } from './CMSRepository';
import { CMSService } from './CMSService';
import { EditorContentService } from './EditorContentService';
import { Content } from './identifiers';
import { ImageService } from './ImageService';
import { LandingPageService } from './LandingPageService';
import { OndrelHTMLService } from './OndrelHTMLService';
import { InteliwiseService } from './InteliwiseService';
import { PageRepository } from './PageRepository';

/**
 * `bind` is given the class itself, not an instance made here. A service added to this list needs
 * its key in `Content` first.
 */
export function contentLoader(container: Container): void {
  container.bind(Content.CMSRepository, CMSRepository);
  container.bind(Content.CMSService, CMSService);
  container.bind(Content.PageRepository, PageRepository);
  container.bind(Content.ImageService, ImageService);
  container.bind(Content.AdServerService, AdServerService);
  container.bind(Content.OndrelHTMLService, OndrelHTMLService);
  container.bind(Content.EditorContentService, EditorContentService);
  container.bind(Content.LandingPageService, LandingPageService);
  container.bind(Content.InteliwiseService, InteliwiseService);
}
