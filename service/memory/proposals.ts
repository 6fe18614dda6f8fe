import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import {
  closeMemory,
  findMemory,
  isOpen,
  refuseOld,
  removeMemory,
  rewriteMemory,
  type Memory,
} from './memories.ts';

function findProposal(service: Service, accountId: string, id: string): Memory | Refusal {
  const found = findMemory(service, accountId, id);
  if (!found) return notFound('proposal');
  if (found.proposedAs !== null) return found;
  return refuse(409, 'It waits for nobody any more.', { reason: 'memory-not-a-proposal' });
}

/** What the person accepts is theirs from then on. */
export function acceptProposal(
  service: Service,
  accountId: string,
  id: string,
  ifMatch: string | undefined,
): Refusal | undefined {
  const proposal = findProposal(service, accountId, id);
  if ('ok' in proposal) return proposal;
  const stale = refuseOld(proposal, ifMatch);
  if (stale) return stale;
  const { proposedAs, proposedFor } = proposal;
  const { sql } = service.database;
  if (proposedAs === 'create') {
    const accepted = rewriteMemory(
      service,
      { ...proposal, proposedAs: null },
      { origin: 'person' },
    );
    if ('ok' in accepted) return accepted;
    sql.run`UPDATE memories SET proposed_as = NULL, proposal_reason = NULL WHERE id = ${id}`;
    return undefined;
  }
  const target = proposedFor === null ? undefined : findMemory(service, accountId, proposedFor);
  if (!target || !isOpen(target)) {
    return refuse(409, 'What it would change no longer holds.', {
      reason: 'memory-proposal-target-gone',
    });
  }
  if (proposedAs === 'close') closeMemory(service, target, proposal.supersededBy);
  else {
    // Its name is the one that the person has given it meanwhile.
    const { type, description, body, decayPolicy, threadId, runId, evidence } = proposal;
    const said = { type, description, body, decayPolicy, threadId, runId, evidence };
    const changed = rewriteMemory(service, target, { ...said, origin: 'person' });
    if ('ok' in changed) return changed;
  }
  removeMemory(service, proposal);
  return undefined;
}

export function rejectProposal(
  service: Service,
  accountId: string,
  id: string,
): Refusal | undefined {
  const proposal = findProposal(service, accountId, id);
  if ('ok' in proposal) return proposal;
  removeMemory(service, proposal);
  return undefined;
}
