export { default as CodeField, type CodeResult } from './CodeField.svelte';
export { entriesOf, pickerKey, type Person, type PersonEntry } from './people.ts';
export { default as PersonPicker } from './PersonPicker.svelte';
export { default as TypedChoices } from './TypedChoices.svelte';
