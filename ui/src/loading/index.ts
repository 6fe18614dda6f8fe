export { default as ListWaiting } from './ListWaiting.svelte';
export { default as LoadMore } from './LoadMore.svelte';
export { default as LoadMoreButton } from './LoadMoreButton.svelte';
export { default as PageLoader } from './PageLoader.svelte';
export { default as PageOutline, type PageShape } from './PageOutline.svelte';
export { default as ProgressBar } from './ProgressBar.svelte';
export { default as Skeleton } from './Skeleton.svelte';
