export { default as Approval } from './Approval.svelte';
export { default as ArtifactChip } from './ArtifactChip.svelte';
export { default as AttachmentChip } from './AttachmentChip.svelte';
export { default as CardFrame } from './CardFrame.svelte';
export { default as CardHead } from './CardHead.svelte';
export { default as Citation } from './Citation.svelte';
export type { CountLabel, PageLabels, PageState, WebPage } from './pages.ts';
export { default as ReadCard } from './ReadCard.svelte';
export { default as ReportCard } from './ReportCard.svelte';
export type {
  ReportDownload,
  ReportLabels,
  ReportSection,
  ReportSource,
  ReportState,
} from './reports.ts';
export { default as SearchCard } from './SearchCard.svelte';
export type { SourceItem } from './sourceGroups.ts';
export { default as SourceList } from './SourceList.svelte';
