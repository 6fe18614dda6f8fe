export { SEGMENT, SEGMENT_SIZE, TAB } from './face.ts';
export { default as TabSet, type TabItem } from './TabSet.svelte';
