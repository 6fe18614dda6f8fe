export { LeaveCheck } from './leaveCheck.svelte.ts';
export { default as Leaving } from './Leaving.svelte';
export { default as LeavingLink } from './LeavingLink.svelte';
export type { LeaveLabels } from '../sites/LeaveDialog.svelte';
