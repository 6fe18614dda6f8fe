export { default as AudioPlayer } from './AudioPlayer.svelte';
export { default as ImageStage } from './ImageStage.svelte';
export { imageEvents } from './imageEvents.ts';
export { default as LinkCard } from './LinkCard.svelte';
export { default as MediaCard } from './MediaCard.svelte';
export { default as ModelStage } from './ModelStage.svelte';
