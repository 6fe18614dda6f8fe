export { default as EmptyState } from './EmptyState.svelte';
export type { EmptyKind } from './landscapes.ts';
export { default as Mascot } from './Mascot.svelte';
export type { AgentPhase } from './scenes.ts';
export { default as Spot } from './Spot.svelte';
export { SPRITES, type SpriteName } from './sprites.ts';
