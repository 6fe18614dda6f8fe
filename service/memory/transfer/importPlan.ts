import { createHash } from 'node:crypto';
import * as v from 'valibot';
import {
  DECAY_POLICIES,
  MEMORY_DESCRIPTION_MAX,
  MEMORY_KINDS,
  MEMORY_NAME,
  MEMORY_NAME_MAX,
  MEMORY_BODY_MAX,
  pinIsSuspended,
  type ImportPlan,
} from '#lib/memory/channels.ts';
import type { Service } from '../../common/service.ts';
import { projects, type Project } from '../../projects/projects.ts';
import { addMemory, memoryNamed, rewriteMemory, type Memory, type NewMemory } from '../memories.ts';
import { tidy, type FiledMemory } from './memoryText.ts';

type PlanEntry = ImportPlan['entries'][number];

/** What happens to one memory of a file. */
interface Planned {
  entry: PlanEntry;
  given: NewMemory;
  existing: Memory | undefined;
}

export interface Plan {
  etag: string;
  planned: Planned[];
}

/** Says what an import would do; the ETag covers the file and all memories that it touches. */
export function planImport(
  service: Service,
  accountId: string,
  filed: readonly FiledMemory[],
): Plan {
  const all = projects.all(service, accountId);
  const known = new Set<string>();
  const planned = filed.map((one) => {
    const next = planOne(service, accountId, one, all);
    const isTwice = known.has(next.entry.key);
    known.add(next.entry.key);
    return isTwice ? refused(next, 'twice', `${next.entry.key} ${known.size}`) : next;
  });
  const touched = planned.map(({ existing }) => existing && [existing.id, existing.version]);
  const etag = createHash('sha256')
    .update(JSON.stringify([filed, touched]))
    .digest('hex');
  return { etag, planned };
}

const date = v.fallback(
  v.pipe(
    v.string(),
    v.transform((at) => Date.parse(at)),
    v.number(),
  ),
  0,
);
const membersSchema = v.object({
  name: v.optional(v.string(), ''),
  description: v.optional(v.string(), ''),
  type: v.fallback(v.picklist(MEMORY_KINDS), 'reference'),
  freshness: v.fallback(v.picklist(DECAY_POLICIES), 'stable'),
  pinned: v.optional(v.string(), ''),
  created: date,
  updated: date,
  project: v.optional(v.string(), ''),
  'project-id': v.optional(v.string(), ''),
});

function planOne(
  service: Service,
  accountId: string,
  { members, body }: FiledMemory,
  all: readonly Project[],
): Planned {
  const read = v.parse(membersSchema, members);
  const { name, type, freshness: decayPolicy, project: projectName, 'project-id': id } = read;
  const project =
    all.find((one) => one.id === id) ?? all.find(({ data }) => data.name === projectName);
  const projectId = project?.id ?? null;
  const now = service.clock.now();
  const given: NewMemory = {
    type,
    name,
    description: read.description || (body.split('\n')[0] ?? '').slice(0, MEMORY_DESCRIPTION_MAX),
    body: body || read.description,
    decayPolicy,
    pinned: read.pinned === 'true',
    projectId,
    origin: 'import',
    createdAt: Math.min(read.created || now, now),
    updatedAt: Math.min(read.updated || now, now),
  };
  const existing = memoryNamed(service, accountId, projectId, name);
  const entry: PlanEntry = {
    key: `${projectId ?? ''}/${name}`,
    kind: kindOf(given, read.updated, existing),
    name,
    projectName: projectName || null,
    ...(existing && { now: existing.body }),
    filed: given.body,
  };
  const next = { entry, given, existing };
  const isNamed = MEMORY_NAME.test(name) && name.length <= MEMORY_NAME_MAX;
  if (!isNamed || given.body === '') return refused(next, 'name');
  if ((projectName || id) && !project) return refused(next, 'project', `${projectName}/${name}`);
  const isLong =
    given.body.length > MEMORY_BODY_MAX || given.description.length > MEMORY_DESCRIPTION_MAX;
  return isLong ? refused(next, 'long') : next;
}

const refused = ({ entry, given }: Planned, reason: string, key = entry.key): Planned => ({
  entry: { ...entry, key, kind: 'refused', reason },
  given,
  existing: undefined,
});

/** `written` is when the file says that it was changed; 0 when it does not. */
function kindOf(given: NewMemory, written: number, existing?: Memory): PlanEntry['kind'] {
  if (!existing) return 'create';
  const isSame =
    existing.type === given.type &&
    existing.description === given.description &&
    tidy(existing.body) === given.body &&
    existing.decayPolicy === given.decayPolicy &&
    (existing.pinned && !pinIsSuspended(existing)) === given.pinned;
  if (isSame) return 'unchanged';
  return existing.updatedAt <= written ? 'update' : 'conflict';
}

/** Takes over what the person has chosen. What is replaced stays as a revision. */
export function applyPlan(
  service: Service,
  accountId: string,
  { planned }: Plan,
  keys: readonly string[],
): { created: number; updated: number } {
  const chosen = new Set(keys);
  const done = { created: 0, updated: 0 };
  for (const { entry, given, existing } of planned) {
    if (!chosen.has(entry.key) || ['refused', 'unchanged'].includes(entry.kind)) continue;
    const { createdAt: _, updatedAt, ...written } = given;
    const stored = existing
      ? rewriteMemory(service, existing, written, updatedAt)
      : addMemory(service, accountId, given);
    if (!('ok' in stored)) done[existing ? 'updated' : 'created'] += 1;
  }
  return done;
}
