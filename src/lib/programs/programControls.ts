// What goals of a programme show of it. Only who follows one or is invited to one fetches this.
export { default as Invitations } from './joining/Invitations.svelte';
export { default as ProgramActions } from './joining/ProgramActions.svelte';
export { default as ProgramBadge } from './joining/ProgramBadge.svelte';
