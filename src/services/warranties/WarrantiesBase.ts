import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CMSService } from '@/services/content/CMSService';
import { Content } from '@/services/content/identifiers';
import type { CmsPlace } from '@/services/content/records';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { Menu } from '@/services/menu/identifiers';
import type { MenuTreeService } from '@/services/menu/MenuTreeService';
import type { Offer } from '@/services/product/records';

export const WARRANTY_BACKGROUND = 'extended_warranty_background';

export function baseState() {
  return {
    isLoading: false,
    isTooltipDataLoading: false,
    /** Whose product's warranties are loaded. */
    currentOffer: null as Offer | null,
    /** HTML on paying monthly. */
    warrantyTooltipInfo: null as string | null,
    /** HTML. */
    warrantyModalHeader: null as string | null,
  };
}

/** What all services of warranties have: the editors' texts, and what follows from an operator's session. */
export abstract class WarrantiesBase {
  @inject(Content.CMSService) readonly gCMSService!: CMSService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @injectOptional(Menu.MenuTreeService) readonly gMenuTreeService!: MenuTreeService | null;

  protected abstract fState: ReturnType<typeof baseState>;

  get isEcatalogOperator(): boolean {
    return this.isOperator && this.gCustomerService.hasRole('ROLE_ECATALOG_OPERATOR');
  }

  /** An operator of the call centre. */
  get isOperatorWithRole(): boolean {
    return this.isOperator && this.gCustomerService.hasRole('SHOW_OPERATOR_CALL_SESSION_ID_ON_FRONT');
  }

  /** An operator in a store. */
  get isPOSOperator(): boolean {
    return this.isOperator && !this.isOperatorWithRole;
  }

  get isOperatorEmailSent(): boolean {
    return this.gCustomerService.state.isOperatorEmailSent;
  }

  /** The header is for categories that have a background for it, and for offers outside any category. */
  async loadInitialCmsContent(): Promise<void> {
    const category = this.gMenuTreeService?.getActive();
    const isWanted = !category || category.attributes?.some(({ code }) => code === WARRANTY_BACKGROUND);
    if (isWanted && !this.fState.warrantyModalHeader) await this.loadWarrantyHeader();
  }

  async loadWarrantyHeader(): Promise<void> {
    this.fState.warrantyModalHeader = await this.readText('shop', 'warrantyModalHeader').catch((error: unknown) => {
      this.gLogger.warn('WarrantiesGroupsService.loadWarrantyHeader', 'Cannot load data for warranty header', error);
      return null;
    });
  }

  async loadWarrantyTooltipData(): Promise<void> {
    this.fState.isTooltipDataLoading = true;
    try {
      this.fState.warrantyTooltipInfo = await this.readText('product', 'warrantyInstallmentInfo');
    } catch (error) {
      this.fState.warrantyTooltipInfo = null;
      const tag = 'WarrantiesGroupsService.loadWarrantyTooltipData';
      this.gLogger.warn(tag, 'Cannot load data for warranty tooltip', error);
    } finally {
      this.fState.isTooltipDataLoading = false;
    }
  }

  /** A call centre's operator has to send the terms before selling a warranty. */
  protected get owesOperatorEmail(): boolean {
    return this.isOperatorWithRole && !this.isOperatorEmailSent;
  }

  private get isOperator(): boolean {
    return Boolean(this.gCustomerService.state.profile?.operator);
  }

  private async readText(place: CmsPlace, zone: string): Promise<string | null> {
    return (await this.gCMSService.getCmsContent({ place, zone })).content ?? null;
  }
}
