export { default as ComposerBar } from './ComposerBar.svelte';
export { minutesBetween } from './minutesBetween.ts';
export { RUN_MARKS, type RunLink, type RunNode, type RunStatus } from './runNode.ts';
export { default as RunTree } from './RunTree.svelte';
export type { Stop } from './stop.ts';
export { default as StopAct } from './StopAct.svelte';
export { default as Working } from './Working.svelte';
