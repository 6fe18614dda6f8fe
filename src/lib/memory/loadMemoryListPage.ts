import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_MEMORY } from '#lib/core/loadKeys.ts';
import { pageEndOf, startOf } from '#lib/loading/paging.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import type { MemoryStats } from './channels.ts';
import { proposalsWithTargets, type ProposalRow } from './list/proposalsWithTargets.ts';
import {
  eraseMemoryScope,
  readMemoryIdentity,
  type Erasure,
  type MemoryIdentity,
} from './memoryClient.svelte.ts';
import {
  memoryKindOf,
  memoryScopeOf,
  memoryViewOf,
  reviewReasonOf,
  type MemoryKind,
  type MemoryReviewReason,
  type MemoryView,
} from './model.ts';
import type { Counted, MemoryItem } from './records.ts';

const MEMORIES_PAGE = 50;

/** What the view that is open does not show is null, as is what could not be counted. */
export interface MemoryListData {
  identity: MemoryIdentity | null;
  type: MemoryKind | null;
  q: string;
  start: number;
  review: MemoryReviewReason;
  view: MemoryView | null;
  /** How many rows were asked for. */
  shown: number;
  memories: SettledLoad<Counted<MemoryItem>> | null;
  /** The dialog is open that erases them all. */
  erase: 'all' | null;
  erasable: SettledLoad<Erasure> | null;
  proposals: SettledLoad<Counted<ProposalRow>> | null;
  proposalCount: number | null;
  reviewed: SettledLoad<Counted<MemoryItem>> | null;
  reviewCounts: Record<MemoryReviewReason, number> | null;
  stats: MemoryStats | null;
}

export async function loadMemoryListPage({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<MemoryListData> {
  depends(DEP_MEMORY);
  const query = url.searchParams;
  const asked: MemoryListData = {
    identity: null,
    type: memoryKindOf(query.get('type')),
    q: query.get('q')?.trim() ?? '',
    start: startOf(query.get('start')),
    review: reviewReasonOf(query.get('review')),
    view: memoryViewOf(query.get('view')),
    shown: pageEndOf(url, MEMORIES_PAGE, Infinity),
    memories: null,
    erase: memoryScopeOf(query.get('erase')) === 'all' ? 'all' : null,
    erasable: null,
    proposals: null,
    proposalCount: null,
    reviewed: null,
    reviewCounts: null,
    stats: null,
  };
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return asked;
  try {
    const identity = await readMemoryIdentity(bridge);
    return { ...asked, identity, ...(await readView(bridge, asked, identity)) };
  } catch (failure) {
    console.error('[memory] identity:get failed', failure);
    return asked;
  }
}

async function readView(
  bridge: RouteBridge,
  { view, review, type, q, shown: limit, erase }: MemoryListData,
  { userId }: MemoryIdentity,
): Promise<Partial<MemoryListData>> {
  const readStats = () => orNull(bridge.invoke('memory:stats', {}));
  if (view === 'to-confirm') {
    const [proposals, stats] = await Promise.all([
      settleLoad(proposalsWithTargets(bridge, limit)),
      readStats(),
    ]);
    const proposalCount = proposals.ok ? proposals.value.total : null;
    return { proposals, proposalCount, stats, erase: null };
  }
  if (view === 'to-review') {
    const [reviewed, reviewCounts, proposalCount, stats] = await Promise.all([
      settleLoad(bridge.invoke('memory:review', { review, limit })),
      orNull(bridge.invoke('memory:reviewCounts', {})),
      countProposals(bridge),
      readStats(),
    ]);
    return { reviewed, reviewCounts, proposalCount, stats, erase: null };
  }
  const filter = { ...(type && { type }), ...(q !== '' && { q }) };
  const [memories, erasable, proposalCount, stats] = await Promise.all([
    settleLoad(bridge.invoke('memory:list', { userId, ...filter, limit, total: true })),
    erase && settleLoad(eraseMemoryScope({ scope: erase }, bridge)),
    countProposals(bridge),
    readStats(),
  ]);
  return { memories, erasable, proposalCount, stats };
}

const countProposals = (bridge: RouteBridge) =>
  orNull(bridge.invoke('memory:proposals', { limit: 1 }).then(({ total }) => total));

/** The page stands without its figures. */
const orNull = <Answer>(answer: Promise<Answer>) => answer.catch(() => null);
