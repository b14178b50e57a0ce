import { KorvoRestClient } from './KorvoRestClient';
import { nativeFetch, type NativeFetchInit } from './nativeFetch';

/** Sends through the phone's own HTTP stack, to services that don't answer a web view. */
export class MobileKorvoRestClient extends KorvoRestClient {
  protected override send(url: string, init: NativeFetchInit): Promise<Response> {
    return nativeFetch(url, init);
  }
}
