export { default as DangerZone } from './DangerZone.svelte';
export { default as Disclosure } from './Disclosure.svelte';
export { default as SettingList } from './SettingList.svelte';
export { default as SettingRow } from './SettingRow.svelte';
