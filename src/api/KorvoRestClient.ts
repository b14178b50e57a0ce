import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { maskText } from '@/framework/logging/maskSecrets';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import type { PerformanceLog } from '@/framework/utils/time/PerformanceLog';
import { AfterRequestEvent, BeforeRequestEvent, RequestTimingEvent } from './events';
import { RestClient, type RestRequestContext, type RestRequestInfo, type RestResponse } from './RestClient';

type BeforeHook = (info: RestRequestInfo) => unknown;
type AfterHook = (response: RestResponse) => unknown;

/** A client for services other than the platform, whose requests the application hears of. Each user has its own. */
export class KorvoRestClient extends RestClient {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.PerformanceLog) readonly gPerformanceLog!: PerformanceLog;

  private fBeforeRequest?: BeforeHook;
  private fAfterRequest?: AfterHook;

  override get logger() {
    return super.logger ?? this.gLogger;
  }

  /** Replaces an earlier hook, as the next one does. */
  onBeforeRequest(hook: BeforeHook): void {
    this.fBeforeRequest = hook;
  }

  onAfterRequest(hook: AfterHook): void {
    this.fAfterRequest = hook;
  }

  override async makeRequest<T>(
    method: string,
    resource: string,
    context: RestRequestContext = {},
    data?: unknown,
  ): Promise<RestResponse<T>> {
    const { requestId = generateUniqueId() } = context;
    const url = this.getUrl(resource, context.query);
    const measure = this.gPerformanceLog.open({
      requestId,
      type: 'KORVO_REST_CLIENT',
      title: maskText(resource),
      description: `[${method}] ${maskText(url)}`,
    });
    const response = await super.makeRequest<T>(method, resource, { ...context, requestId }, data);
    measure.save();

    const { headers, statusCode: status, data: body } = response;
    if (method === 'GET') this.gEvents.publish(RequestTimingEvent, { time: measure.duration });
    this.gEvents.publish(AfterRequestEvent, {
      requestId,
      responseData: { headers, url, status, body, size: JSON.stringify(body).length, responseError: new Error() },
    });
    return response;
  }

  protected override async beforeRequestHandler(info: RestRequestInfo): Promise<void> {
    await this.fBeforeRequest?.(info);
    const { method, resource, context, data: payload } = info;
    const url = this.getUrl(resource, context.query);
    await this.gEvents.trigger(BeforeRequestEvent, {
      requestId: context.requestId,
      context: { ...context, isRestClient: true },
      requestData: { baseUrl: this.baseUrl, headers: context.headers, method, url, payload },
    });
  }

  protected override async afterRequestHandler(response: RestResponse): Promise<void> {
    await this.fAfterRequest?.(response);
  }
}
