import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { Counted, MemoryItem } from '../records.ts';

/** What an agent proposes, and the memory that it would change. */
export interface ProposalRow {
  proposal: MemoryItem;
  /** Null when it changes none, or none that can be read. */
  target: MemoryItem | null;
}

export async function proposalsWithTargets(
  bridge: RouteBridge,
  limit: number,
): Promise<Counted<ProposalRow>> {
  const { rows, total } = await bridge.invoke('memory:proposals', { limit });
  const ids = new Set(rows.map(({ proposedForId }) => proposedForId).filter(Boolean));
  const targets = new Map(
    await Promise.all(
      Array.from(ids, async (id = '') => {
        const target = await bridge.invoke('memory:get', { id }).catch(() => null);
        return [id, target] as const;
      }),
    ),
  );
  return {
    rows: rows.map((proposal) => ({
      proposal,
      target: targets.get(proposal.proposedForId ?? '') ?? null,
    })),
    total,
  };
}
