import {
  ChangeDetails,
  createMask,
  DIRECTION,
  HTMLInputMaskElement,
  InputMask as MaskController,
  type Masked,
  type MaskedPatternOptions,
  pipe,
} from 'imask';
import { releaseMask, releases, SET_TEXT } from './applyMask';
import type { InputMask } from './inputMasks';

export type Field = HTMLInputElement | HTMLTextAreaElement;

const DIGIT = /\d/;
const DEFINITIONS = { 9: DIGIT, m: { mask: DIGIT, placeholderChar: 'm' }, r: { mask: DIGIT, placeholderChar: 'r' } };
const BLOCKS = { N: { mask: /^\d*$/ }, P: { mask: /^\p{L}[\p{L}\d\s-]{0,255}$/u } };

/** Puts the mask on the field in place of the one that it had. */
export function maskField(field: Field, mask: InputMask | null): void {
  releaseMask(field);
  if (mask) releases.set(field, startMask(field, mask));
}

function startMask(field: Field, mask: InputMask): () => void {
  const { value: given, placeholder } = field;
  const shown = new ShownText(field);
  const options = optionsFor(mask, mask.placeholder);
  const controller = new TypingMask(shown, options);
  const withoutEmptyPositions = createMask(optionsFor(mask, ''));
  let isWriting = false;

  const read = (): string => {
    // A phone's keyboard composes each word, and the mask leaves it alone until it is whole.
    if (shown.value !== controller.displayValue) withoutEmptyPositions.value = shown.value;
    else withoutEmptyPositions.unmaskedValue = controller.unmaskedValue;
    return mask.autoUnmask ? withoutEmptyPositions.unmaskedValue : withoutEmptyPositions.value;
  };
  const write = (text: string): void => {
    field.dispatchEvent(new CustomEvent('beforemask', { detail: text }));
    isWriting = true;
    // It takes only what differs from what it knows, and of a word that is being composed it knows nothing.
    if (shown.value !== controller.displayValue) controller.updateValue();
    controller.value = text;
    isWriting = false;
    tellUnless(text);
  };
  /** The application learns what became of a text that it set. */
  const tellUnless = (text: string): void => {
    if (read() === text || field.disabled) return;
    field.dispatchEvent(new InputEvent('input', { bubbles: true, detail: SET_TEXT }));
  };

  Object.defineProperty(field, 'value', { get: read, set: write, configurable: true });
  // Composed text and undone changes arrive with other events than "input".
  controller.on('accept', (event) => {
    if (!isWriting && event?.type !== 'input') field.dispatchEvent(new InputEvent('input', { bubbles: true }));
  });
  tellUnless(given);
  field.placeholder = pipe('', options) || placeholder;
  // The layout has taken the caret to its end, where nothing more can be typed.
  if (document.activeElement === field) controller.alignCursorFriendly();

  return () => {
    const text = read();
    controller.destroy();
    delete (field as Partial<Field>).value;
    Object.assign(field, { value: text, placeholder });
  };
}

function optionsFor({ mask, onBeforePaste, needlessStart }: InputMask, placeholder = '_') {
  const options = {
    definitions: DEFINITIONS,
    blocks: BLOCKS,
    lazy: !placeholder,
    placeholderChar: placeholder || '_',
    prepare: (text: string, _masked: unknown, { tail }: { tail?: boolean }) =>
      onBeforePaste && text.length > 1 && !tail ? onBeforePaste(text) : text,
    prepareChar: (sign: string, masked: Masked) => {
      const { isComplete, unmaskedValue, value } = masked;
      const isOneTooMany = isComplete && DIGIT.test(sign);
      if (!isOneTooMany || !needlessStart || !unmaskedValue.startsWith(needlessStart)) return sign;
      masked.reset();
      masked.append(unmaskedValue.slice(needlessStart.length));
      // The caret goes back with the text.
      return [sign, new ChangeDetails({ tailShift: masked.value.length - value.length })];
    },
  };
  return (
    Array.isArray(mask) ? { mask: mask.map((layout) => ({ ...options, mask: layout })) } : { ...options, mask }
  ) as MaskedPatternOptions;
}

/** "Cut", and a keyboard that takes up a word again, change a text without a key press that would tell the mask where. */
class TypingMask extends MaskController {
  /** Without the layout, which is the placeholder then: browsers fill in only what is empty. */
  override get displayValue(): string {
    return this.masked.unmaskedValue && super.displayValue;
  }

  override _onInput(event: InputEvent): void {
    const { value, selectionEnd: caret } = this.el;
    // Whatever has changed, the text behind the caret is as it was.
    if (caret < this._selection.start) this._selection.end = this.displayValue.length - value.length + caret;
    // A finger may have put it behind the first free place, after the mask has looked.
    else this._selection.start = this.masked.nearestInputPos(this._selection.start, DIRECTION.LEFT);
    super._onInput(event);
  }
}

/** The browser's own text of the field, to which the mask writes the layout. */
class ShownText extends HTMLInputMaskElement {
  private readonly fNative = Object.getOwnPropertyDescriptor(Object.getPrototypeOf(this.input), 'value')!;

  override get value(): string {
    return this.fNative.get!.call(this.input) as string;
  }

  override set value(text: string) {
    this.fNative.set!.call(this.input, text);
  }

  /** Listens ahead of the application, which finds the text in shape. */
  override bindEvents(handlers: Parameters<HTMLInputMaskElement['bindEvents']>[0]): void {
    super.bindEvents(handlers);
    this.input.removeEventListener('input', this._onInput as EventListener);
    this.input.addEventListener('input', this._onInput as EventListener, { capture: true });
  }

  override unbindEvents(): void {
    this.input.removeEventListener('input', this._onInput as EventListener, { capture: true });
    super.unbindEvents();
  }
}
