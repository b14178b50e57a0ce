import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import type { DynamicFormService, FieldMatcher } from '@/services/dynamicForms/DynamicFormService';
import { DynamicForms } from '@/services/dynamicForms/identifiers';

type FieldName = Exclude<keyof typeof import('./fieldComponents'), 'FormConfirmation'>;

const TEXT_TYPES = ['text', 'email', 'tel', 'number', undefined];

/** Which component shows which field; the first that matches does. */
const FIELDS: [FieldName, FieldMatcher][] = [
  ['FieldConsents', ({ name }) => name === 'consentForm'],
  ['FieldSubmit', ({ type }) => type === 'submit'],
  ['FieldFile', ({ type }) => type === 'file'],
  ['FieldCaptcha', ({ type }) => type === 'captcha'],
  ['FieldRadio', ({ type, html_options }) => type === 'radio' || (type === 'choice' && html_options?.type === 'radio')],
  ['FieldChoiceSelect', ({ type }) => type === 'choice'],
  ['FieldTextArea', ({ type }) => type === 'textarea'],
  ['FieldText', ({ type }) => TEXT_TYPES.includes(type)],
];

/** Gives the forms of the contact centre the application's own fields. */
export class DynamicFormFieldsService {
  @inject(DynamicForms.DynamicFormService) readonly gDynamicFormService!: DynamicFormService;

  @OnEvent(FrontReadyEvent)
  registerFormFields(): void {
    const load = async (name: FieldName | 'FormConfirmation') => (await import('./fieldComponents'))[name];
    for (const [name, matches] of FIELDS) this.gDynamicFormService.registerField(matches, () => load(name));
    this.gDynamicFormService.registerConfirmation(() => load('FormConfirmation'));
  }
}
