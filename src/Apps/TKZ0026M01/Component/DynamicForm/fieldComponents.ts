// A form needs most of them, so they arrive together.
export { default as FieldCaptcha } from './FieldCaptcha.vue';
export { default as FieldChoiceSelect } from './FieldChoiceSelect.vue';
export { default as FieldConsents } from './FieldConsents.vue';
export { default as FieldFile } from './FieldFile.vue';
export { default as FieldRadio } from './FieldRadio.vue';
export { default as FieldSubmit } from './FieldSubmit.vue';
export { default as FieldText } from './FieldText.vue';
export { default as FieldTextArea } from './FieldTextArea.vue';
export { default as FormConfirmation } from './FormConfirmation.vue';
