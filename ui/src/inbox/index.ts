export { default as InboxLayout } from './InboxLayout.svelte';
export { default as InboxList } from './InboxList.svelte';
export { default as InboxPane, type InboxAct } from './InboxPane.svelte';
export { default as InboxPreview } from './InboxPreview.svelte';
export { default as InboxRow } from './InboxRow.svelte';
export type { InboxKind } from './kind.ts';
export { default as WidthHandle } from './WidthHandle.svelte';
