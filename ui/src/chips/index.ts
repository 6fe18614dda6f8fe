export { default as Badge } from './Badge.svelte';
export { default as Chip } from './Chip.svelte';
export { FILTER_CHIP } from './face.ts';
export { default as Notice } from './Notice.svelte';
export { default as Status } from './Status.svelte';
export { TONE_INK } from './tones.ts';
export type { Tone } from './tones.ts';
export { default as UnreadDot } from './UnreadDot.svelte';
