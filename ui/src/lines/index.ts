export { default as Byline } from './Byline.svelte';
export { default as CheckList } from './CheckList.svelte';
export { default as DescriptionList } from './DescriptionList.svelte';
export { default as FactRow } from './FactRow.svelte';
export { default as ListLine } from './ListLine.svelte';
export { default as StepList } from './StepList.svelte';
