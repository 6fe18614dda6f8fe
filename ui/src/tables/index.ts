export { default as DataTable } from './DataTable.svelte';
export { default as SortHeader } from './SortHeader.svelte';
export { orderOf, sortHref, type SortOrder } from './sorting.ts';
export type { DataCell } from './TableCell.svelte';
export { default as TableFrame } from './TableFrame.svelte';
