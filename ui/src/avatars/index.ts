export { default as Avatar } from './Avatar.svelte';
export { personColour } from './personColour.ts';
export { default as Presence } from './Presence.svelte';
export { default as SourceAvatar } from './SourceAvatar.svelte';
export { default as SourceDot } from './SourceDot.svelte';
export { SOURCE_HUES, sourceHue } from './sourceHue.ts';
export { default as SourceTile } from './SourceTile.svelte';
export { splitPresence } from './splitPresence.ts';
