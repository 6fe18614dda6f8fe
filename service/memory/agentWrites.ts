import type { Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { part } from '../common/sqlPart.ts';
import { projectOf, type Remembering } from './finding.ts';
import {
  addMemory,
  changeMemories,
  closeMemory,
  isPersons,
  memoryNamed,
  rewriteMemory,
  selectMemories,
  type Memory,
  type NewMemory,
  type ProposalReason,
  type Written,
} from './memories.ts';

/** An agent at work that wants something kept. */
export interface Writer extends Remembering {
  runId: string;
  /** It has read what pages, files or other people say: whatever it keeps may come from there. */
  untrusted: boolean;
}

export type Noted = Pick<Written, 'type' | 'name' | 'description' | 'body' | 'decayPolicy'> & {
  evidence?: string | null;
};

export interface Kept {
  id: string;
  did: 'created' | 'updated' | 'closed' | 'proposed' | 'nothing';
}

/** The service decides what waits for the person, never the agent. */
function whyItWaits({ untrusted }: Writer, target?: Memory): ProposalReason | undefined {
  if (untrusted) return 'untrusted_content';
  return target && isPersons(target) ? 'person_memory' : undefined;
}

/** Keeps something new, or what an agent has found out since about something that it kept before. */
export function writeForAgent(
  service: Service,
  writer: Writer,
  noted: Noted,
  origin: 'extractor' | 'planner_tool',
): Kept | Refusal {
  const { accountId, threadId, runId } = writer;
  const projectId = noted.type === 'project' ? projectOf(service, writer) : null;
  const target = memoryNamed(service, accountId, projectId, noted.name);
  if (target && saysSame(target, noted)) return { id: target.id, did: 'nothing' };
  const written = { evidence: null, ...noted, projectId, threadId, runId, origin };
  const reason = whyItWaits(writer, target);
  const change = () => {
    if (reason) return propose(service, accountId, written, reason, target);
    return target
      ? rewriteMemory(service, target, written)
      : addMemory(service, accountId, written);
  };
  const kept = changeMemories(service, accountId, change);
  if ('ok' in kept) return kept;
  return { id: kept.id, did: reason ? 'proposed' : target ? 'updated' : 'created' };
}

/** Undefined when nothing of that name holds. */
export function closeForAgent(
  service: Service,
  writer: Writer,
  name: string,
  replacedBy?: string,
): Kept | undefined {
  const { accountId, threadId, runId } = writer;
  const projectId = projectOf(service, writer);
  const named = (name: string) =>
    memoryNamed(service, accountId, projectId, name) ?? memoryNamed(service, accountId, null, name);
  const target = named(name);
  if (!target) return undefined;
  const supersededBy = (replacedBy && named(replacedBy)?.id) || null;
  const reason = whyItWaits(writer, target);
  changeMemories(service, accountId, () => {
    if (!reason) return closeMemory(service, target, supersededBy);
    const { type, description, body, decayPolicy, projectId } = target;
    const said = { type, name, description, body, decayPolicy, projectId };
    const written = { ...said, threadId, runId, origin: 'planner_tool' as const };
    const proposal = propose(service, accountId, written, reason, target, 'close');
    if ('ok' in proposal) return undefined;
    service.database.sql.run`UPDATE memories SET superseded_by = ${supersededBy}
      WHERE id = ${proposal.id}`;
    return undefined;
  });
  return { id: target.id, did: reason ? 'proposed' : 'closed' };
}

/** What waits already is said anew, instead of twice. */
function propose(
  service: Service,
  accountId: string,
  written: NewMemory & Noted,
  reason: ProposalReason,
  target: Memory | undefined,
  as: 'create' | 'update' | 'close' = target ? 'update' : 'create',
): Memory | Refusal {
  const { name, projectId = null } = written;
  const [waiting] = selectMemories(
    service,
    part`WHERE account_id = ${accountId} AND proposed_as = ${as} AND name = ${name}
      AND coalesce(project_id, '') = ${projectId ?? ''}
      AND coalesce(proposed_for, '') = ${target?.id ?? ''}`,
  );
  if (!waiting) {
    const proposal = { as, for: target?.id ?? null, reason };
    return addMemory(service, accountId, { ...written, proposal });
  }
  if (saysSame(waiting, written)) return waiting;
  service.database.sql
    .run`UPDATE memories SET proposal_reason = ${reason} WHERE id = ${waiting.id}`;
  return rewriteMemory(service, waiting, written);
}

function saysSame(memory: Memory, noted: Omit<Noted, 'evidence'>): boolean {
  return (['type', 'description', 'body', 'decayPolicy'] as const).every(
    (member) => memory[member] === noted[member],
  );
}
