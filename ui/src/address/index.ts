export { default as HiddenParams } from './HiddenParams.svelte';
export { default as PageTabs, type PageTab } from './PageTabs.svelte';
export { hrefWith, keptParams, linkBase } from './query.ts';
export { default as SegmentedLinks } from './SegmentedLinks.svelte';
export { currentSegment, segmentHref, type Segment } from './segments.ts';
export { askedTab, isCurrentTab, tabHref, type LinkTab } from './tabLinks.ts';
export { default as Tabs } from './Tabs.svelte';
