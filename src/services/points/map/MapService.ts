/*
 * Answers what the points maps need to know from the shop's settings: the map type, visibility per
 * device, the minimal zooms and the limits of points. Each getter reads the control panel anew and
 * keeps no copy, so two reads can differ once settings arrive. Zooms and limits share a numeric
 * helper with a default; the flags and the map type have none.
 */
import { inject } from '@/framework/ioc';
import { CONTROL_PANEL_ON, ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { DefaultMapValues, SupportedType } from './MapConstants';

/** What the shop's staff have set for the maps, as far as it has been fetched; else the defaults. */
export class MapService {
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;

  /**
   * Compares with the setting's value 'here', not with the component name 'HereMap'. An unset type
   * counts as another map.
   */
  get isHereMap(): boolean {
    return this.mapType === SupportedType.HERE;
  }

  get isVisibleOnMobile(): boolean {
    return this.gControlPanelService.getValueSync(ControlPanelKeys.SHOW_MAPS_ON_MOBILE) === CONTROL_PANEL_ON;
  }

  get isVisibleOnDesktop(): boolean {
    return this.gControlPanelService.getValueSync(ControlPanelKeys.SHOW_MAPS_ON_DESKTOP) === CONTROL_PANEL_ON;
  }

  /** Holds for the maps of all points. */
  get minimalInpostZoom(): number {
    return this.numberOf(ControlPanelKeys.INPOST_MINIMAL_ZOOM, DefaultMapValues.MINIMAL_ZOOM);
  }

  /** Holds for the lists of all carriers. */
  get pointsInpostLimit(): number {
    return this.numberOf(ControlPanelKeys.INPOST_POINTS_LIMIT, DefaultMapValues.POINTS_LIMIT);
  }

  get minimalDpdZoom(): number {
    return this.numberOf(ControlPanelKeys.DPD_MINIMAL_ZOOM, DefaultMapValues.MINIMAL_ZOOM);
  }

  get pointsDpdLimit(): number {
    return this.numberOf(ControlPanelKeys.DPD_POINTS_LIMIT, DefaultMapValues.POINTS_LIMIT);
  }

  get minimalDeliveryZoom(): number {
    return this.numberOf(ControlPanelKeys.DELIVERY_MINIMAL_ZOOM, DefaultMapValues.MINIMAL_ZOOM);
  }

  get pointsDeliveryLimit(): number {
    return this.numberOf(ControlPanelKeys.DELIVERY_POINTS_LIMIT, DefaultMapValues.POINTS_LIMIT);
  }

  get mapType(): string | null {
    return this.gControlPanelService.getValueSync(ControlPanelKeys.MAPS_TYPE);
  }

  /**
   * Only null and undefined give way to the default: an unset zoom yields 8, a stored '12' yields
   * 12, and a stored '0' stays 0.
   */
  private numberOf(key: string, otherwise: number): number {
    return Number(this.gControlPanelService.getValueSync(key) ?? otherwise);
  }
}
