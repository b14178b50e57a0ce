/*
 * Fetches one control panel value by its key through a cached method; the answer may be null,
 * which ControlPanelService turns into a record without a value.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import { Cached } from '@/framework/storage/Cached';

export interface ControlPanelRecord {
  key: string;
  value: string | null;
}

export class ControlPanelRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CONTROL_PANEL_VALUE;

  @Cached('Content:ControlPanelRepository.getControlPanelValue')
  getControlPanelValue(key: string): Promise<ControlPanelRecord | null> {
    return this.get(`/control-panel/${pathSegment(key)}`);
  }
}
