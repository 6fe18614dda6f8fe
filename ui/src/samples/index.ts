export { default as SampleArea, areaIn } from './SampleArea.svelte';
