export { default as PointMenu } from './PointMenu.svelte';
