import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureKind, failureReason } from '#lib/bridge/failures/failure.ts';
import { memoryIfMatch } from '../model.ts';
import type { MemoryItem } from '../records.ts';

export type Decision = 'accept' | 'reject';

/** "settled": somebody, or the person elsewhere, has decided already. */
export type ProposalRefusal = 'stale' | 'settled' | 'target-gone' | 'name-taken' | 'other';

/** Answers why the decision was refused; null when it holds. */
export async function decideProposal(
  { id, version }: Pick<MemoryItem, 'id' | 'version'>,
  decision: Decision,
): Promise<ProposalRefusal | null> {
  const ifMatch =
    version === undefined ? {} : { ifMatch: memoryIfMatch({ version, closed: false }) };
  try {
    const bridge = getBridge();
    if (decision === 'reject') await bridge.invoke('memory:reject', { id });
    else await bridge.invoke('memory:accept', { id, ...ifMatch });
    return null;
  } catch (failure) {
    return refusalOf(failure);
  }
}

function refusalOf(failure: unknown): ProposalRefusal {
  const kind = failureKind(failure);
  if (kind === 'precondition_failed') return 'stale';
  if (kind === 'not_found') return 'settled';
  const reason = kind === 'conflict' ? failureReason(failure) : undefined;
  return CONFLICTS.get(reason) ?? 'other';
}

const CONFLICTS = new Map<string | undefined, ProposalRefusal>([
  ['memory-not-a-proposal', 'settled'],
  ['memory-proposal-target-gone', 'target-gone'],
  ['memory-name-taken', 'name-taken'],
]);
