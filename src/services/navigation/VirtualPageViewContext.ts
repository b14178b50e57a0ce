/*
 * Collects two separate sets of values for a page view, data and params, which are read whole or
 * by key.
 */
import { deepMerge } from '@/framework/utils/objects/deepMerge';

type Data = Record<string, unknown>;

/** What a page tells about itself when it comes to the front; what was set first stays. */
export class VirtualPageViewContext {
  private fAdditionalData: Data = {};
  private fAdditionalParams: Data = {};

  get additionalData(): Data {
    return this.fAdditionalData;
  }

  get additionalParams(): Data {
    return this.fAdditionalParams;
  }

  getProperty(key: string): unknown {
    // Only truthy values count as set: a stored 0 or '' warns and gives null.
    if (this.fAdditionalData[key]) return this.fAdditionalData[key];
    console.warn(`VirtualPageViewContext: property ${key} was not set.`);
    return null;
  }

  getParam(key: string): unknown {
    if (this.fAdditionalParams[key]) return this.fAdditionalParams[key];
    console.warn('VirtualPageViewContext', `property ${key} was not set.`);
    return null;
  }

  setAdditionalData(data: Data): void {
    // What is stored goes second, so that it prevails over the new data; the spread keeps the
    // merge off the caller's own top-level object.
    this.fAdditionalData = deepMerge({ ...data }, this.fAdditionalData);
  }

  setAdditionalParams(params: Data): void {
    this.fAdditionalParams = deepMerge({ ...params }, this.fAdditionalParams);
  }

  deleteAdditionalParams(key: string): void {
    delete this.fAdditionalParams[key];
  }
}
