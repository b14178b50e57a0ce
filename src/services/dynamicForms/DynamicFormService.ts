import { defineAsyncComponent, h, markRaw, type Component } from 'vue';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { Container, inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { loadOnline } from '@/framework/utils/requests/loadOnline';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { DynamicFormModel } from './DynamicFormModel';
import type { DynamicFormRepository } from './DynamicFormRepository';
import { DynamicForms } from './identifiers';
import type { DynamicFieldRecord, DynamicFormRecord, VerifyFilter } from './records';

/** Tells whether a component shows the field. */
export type FieldMatcher = (field: DynamicFieldRecord, schema: DynamicFormRecord) => boolean;
export type ComponentLoader = () => Promise<unknown>;

/** Keeps forms while they aren't on screen, for an application that binds one. */
export interface FormModelStore {
  getModel(id: string): DynamicFormModel | null;
  setModel(id: string, model: DynamicFormModel): void;
}

/** Hidden fields of these kinds are for other applications. */
const KINDS_WITHOUT_COMPONENT = ['product', 'html'];

/** The platform gives it its value, which the form sends back. */
const HiddenField = ({ field, formModel }: { field: DynamicFieldRecord; formModel: DynamicFormModel }) =>
  h('input', { type: 'hidden', name: field.name, value: formModel.getValue(Number(field.name)) });
HiddenField.props = ['field', 'formModel'];
HiddenField.inheritAttrs = false;

/** Makes the forms of the contact centre, and knows the components that show their fields. */
export class DynamicFormService {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;
  @inject(DynamicForms.DynamicFormRepository) readonly gDynamicFormRepository!: DynamicFormRepository;

  /** The newest form, which screens can reset. */
  @OfCustomer() formModel: DynamicFormModel | null = null;

  private readonly fFields: { matches: FieldMatcher; load: ComponentLoader; component: Component }[] = [];
  private fConfirmation: Component | null = null;

  registerFieldForType(kind: string, load: ComponentLoader): void {
    this.registerField(({ html_options }) => html_options?.type === kind, load);
  }

  /** Of several that match a field the first one shows it. */
  registerField(matches: FieldMatcher, load: ComponentLoader): void {
    this.fFields.push({ matches, load, component: loadedLater(load) });
  }

  registerConfirmation(load: ComponentLoader): void {
    this.fConfirmation = loadedLater(load);
  }

  getComponentForField(schema: DynamicFormRecord, field: DynamicFieldRecord): Component | null {
    return this.findField(schema, field)?.component ?? null;
  }

  getConfirmationComponent(): Component | null {
    return this.fConfirmation;
  }

  async createFormModel(id: number, type: string): Promise<DynamicFormModel> {
    const schema = await this.gDynamicFormRepository.getDynamicForm(id, type);
    // So that the form appears as a whole. A component that fails here is asked for again where it is shown.
    const kinds = new Set(schema.fields.flatMap((field) => this.findField(schema, field) ?? []));
    await Promise.allSettled([...kinds].map(async (kind) => (kind.component = componentOf(await kind.load()))));
    const model = markRaw(this.gContainer.resolve(DynamicFormModel));
    model.configure(id, type, schema);
    this.formModel = model;
    return model;
  }

  /** What was filled in and not sent waits for the next time that its customer has the form. False when nothing does. */
  keepValues(model: DynamicFormModel, orderKey: string): boolean {
    const values = model.getKeptValues();
    // The customer of another window would find it.
    if (Object.keys(values).length === 0 || this.gOndrelRequestStorage.isOtherCustomerStored) return false;
    this.gUserStorage.set(keyOf(model, orderKey), values, { isBegun: true });
    return true;
  }

  /** Hands it out once, by the numbers of the fields. */
  takeKeptValues(model: DynamicFormModel, orderKey: string): Record<string, string> {
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return {};
    const values = this.gUserStorage.get<Record<string, string>>(keyOf(model, orderKey)) ?? {};
    this.gUserStorage.remove(keyOf(model, orderKey));
    return values;
  }

  /** Asks which fields change with these values, for the newest form unless another is named. False when that fails. */
  async updateFields(id: number, type: string, filter: VerifyFilter, model = this.formModel): Promise<boolean> {
    const isLatest = model?.updates.begin();
    try {
      const answer = await this.gDynamicFormRepository.getUpdatedFields(id, type, filter);
      if (isLatest?.()) model?.updateFieldsOnForce(answer);
      return model !== null;
    } catch (err) {
      this.gLogger.error('DynamicFormService', 'Cannot get updated fields', { err });
      return false;
    }
  }

  @OnEvent(FrontReadyEvent)
  beforeDisplayDynamicForm(): void {
    const isHidden: FieldMatcher = ({ type, html_options }) =>
      type === 'hidden' && !KINDS_WITHOUT_COMPONENT.includes(html_options?.type ?? '');
    this.registerField(isHidden, async () => HiddenField);
  }

  private findField(schema: DynamicFormRecord, field: DynamicFieldRecord) {
    return this.fFields.find(({ matches }) => matches(field, schema));
  }
}

const keyOf = ({ id, type }: DynamicFormModel, orderKey: string) => `DynamicForm:${type}/${id}/${orderKey}`;

/** Loaders bring it, or its module. */
function componentOf(loaded: unknown): Component {
  return markRaw((loaded as { default?: Component }).default ?? (loaded as Component));
}

const loadedLater = (load: ComponentLoader) =>
  markRaw(defineAsyncComponent(() => loadOnline(load) as Promise<Component>));
