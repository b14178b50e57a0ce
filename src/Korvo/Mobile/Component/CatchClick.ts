import { cloneVNode } from 'vue';
import { BaseComponent, Emits, Factory, inject, Prop } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { Links } from '@/services/links/identifiers';
import type { RouteResolverService } from '@/services/links/RouteResolverService';

/** The phone has applications for these. */
const LEFT_TO_SYSTEM = ['mailto:', 'tel:', 'sms:', 'callto:', 'mms:', 'skype:'];
/** These would run or show what the content brings, as a part of the application. */
const REFUSED = ['javascript:', 'data:', 'chrome:'];

/** Opens the links of the one element inside it within the application. */
@Emits(['linkOpen'])
export class CatchClick extends BaseComponent {
  @Prop({ type: Boolean }) readonly forceInAppBrowser!: boolean;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;

  $render() {
    const nodes = this.$host.$slots.default?.() ?? [];
    if (nodes.length === 1) return cloneVNode(nodes[0], { onClick: this.handleClick });
    this.gLogger.error('CatchClick', 'You may only wrap one element in a <CatchClick> component.');
    return nodes;
  }

  handleClick = (event: MouseEvent) => {
    const link = (event.target as Element).closest('a');
    const address = link?.getAttribute('href');
    // A link within the page stays there.
    if (!link || !address || address.startsWith('#') || LEFT_TO_SYSTEM.includes(link.protocol)) return;
    event.preventDefault();
    if (REFUSED.includes(link.protocol)) return;

    this.$emit('linkOpen');
    void this.gLandingPageService.open(address, {
      title: (event.currentTarget as Element).getAttribute('title') ?? '',
      checkStartUrl: true,
      forceInAppBrowser: this.forceInAppBrowser || this.gRouteResolverService.isExternalUrl(address),
    });
  };
}

export default Factory(CatchClick);
