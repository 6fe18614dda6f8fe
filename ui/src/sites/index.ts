export { displayAddress, hostOf, safeIconPath } from './hosts.ts';
export { siteInitial } from './initials.ts';
export { default as LeaveDialog } from './LeaveDialog.svelte';
export { default as SiteCard } from './SiteCard.svelte';
export { default as SiteFace } from './SiteFace.svelte';
export { default as SiteMark } from './SiteMark.svelte';
export type { SiteTone } from './siteTones.ts';
