/*
 * Reads a form of the contact centre, asks how its fields change for given values, and sends the
 * filled form. Reading and sending share one path made from the type and the number, while the
 * verify call builds its own. When sending, a bad request comes back as field errors and other
 * failures are thrown, so callers have to handle both.
 */
import { answerTo, failureOf } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import { inject } from '@/framework/ioc';
import type { DisplayedConsentsService } from '@/services/consents/DisplayedConsentsService';
import { Consents } from '@/services/consents/identifiers';
import { ConsentFormPlace } from '@/services/content/enums';
import type {
  DynamicFormErrors,
  DynamicFormPayload,
  DynamicFormRecord,
  DynamicFormResult,
  SubmitAnswer,
  VerifyAnswer,
  VerifyFilter,
} from './records';

/** The forms of the contact centre. */
export class DynamicFormRepository extends Repository {
  @inject(Consents.DisplayedConsentsService) readonly gDisplayedConsentsService!: DisplayedConsentsService;

  protected override readonly errorType = ApiErrorType.CONTACT_CENTER;
  protected readonly submitVersion = 'v3';

  async getDynamicForm(id: number, type: string): Promise<DynamicFormRecord> {
    const response = await this.gOndrelApiService.get<DynamicFormRecord>(pathOf(id, type));
    if (response.isOk) return response.data!;
    const message = 'DynamicFormRepository.getDynamicForm() - invalid form id or type.';
    throw failureOf(response, this.errorType, message);
  }

  /** What the fields are to look like for these values. */
  getUpdatedFields(id: number, type: string, filter: VerifyFilter): Promise<VerifyAnswer> {
    return this.get({ url: `/contact-center/forms/verify/${pathSegment(type)}/${id}`, query: { filter } });
  }

  async submitForm(id: number, type: string, payload: DynamicFormPayload): Promise<SubmitAnswer> {
    // The consents shown at this place go along with the answers. With none shown the payload is
    // sent as it came, without a displayed_consents key, rather than with an empty list.
    const displayed = this.gDisplayedConsentsService.getDisplayedConsentsForPlace(ConsentFormPlace.CONTACT_CENTER);
    const displayed_consents = Object.values(displayed);
    const request = this.gOndrelApiService.put(
      pathOf(id, type),
      displayed_consents.length ? { ...payload, displayed_consents } : payload,
      { addDeviceInfo: true, version: this.submitVersion },
    );
    const response = await answerTo(request, this.errorType);
    if (response.isOk) return { status: true, result: response.data as DynamicFormResult | null };
    if (response.status === HttpStatusCode.BAD_REQUEST) {
      // A refusal without a body still gives an object, so callers can read the errors without a
      // null check, but may find no field named in it.
      return { status: false, errors: (response.data ?? {}) as DynamicFormErrors };
    }
    throw failureOf(response, this.errorType, 'DynamicFormRepository.submitForm() - invalid http status code');
  }
}

/**
 * Here the number follows "form"; in the verify path it follows the type directly.
 */
const pathOf = (id: number, type: string) => `/contact-center/forms/${pathSegment(type)}/form/${id}`;
