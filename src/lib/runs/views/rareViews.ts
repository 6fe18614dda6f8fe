import { lazyView } from './lazyView.svelte.ts';

// Most conversations show none of these.
export const agentNotificationCard = lazyView(
  () => import('./agents/AgentNotificationCard.svelte'),
);
export const attachmentsStrip = lazyView(() => import('../attachments/AttachmentsStrip.svelte'));
export const chipView = lazyView(() => import('./messages/ChipView.svelte'));
export const delegationTree = lazyView(() => import('./agents/DelegationTree.svelte'));
export const liveWorkTree = lazyView(() => import('./agents/LiveWorkTree.svelte'));
export const reportView = lazyView(() => import('./research/ReportView.svelte'));
export const webCrawlView = lazyView(() => import('./research/WebCrawlView.svelte'));
