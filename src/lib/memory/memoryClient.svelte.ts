import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import {
  failureKind,
  failureReason,
  memberOf,
  needsThePerson,
} from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { MemoryFields } from './channels.ts';
import { memoryIfMatch, type MemoryScope } from './model.ts';
import type { MemoryItem } from './records.ts';

/** The person, and the agent as which the client reads and writes. */
export interface MemoryIdentity {
  userId: string;
  agentId: string;
}

/** What lists and completions show of a memory. */
export type MemoryMention = Pick<MemoryItem, 'id' | 'name' | 'description'>;

const MOST_SEARCHED = 500;

let identity = $state.raw<MemoryIdentity | null>(null);

export function setMemoryIdentity({ userId, agentId }: MemoryIdentity): void {
  if (identity?.userId === userId && identity.agentId === agentId) return;
  identity = { userId, agentId };
}

/** Asks who writes here, unless that is known. */
export async function readMemoryIdentity(bridge: RouteBridge): Promise<MemoryIdentity> {
  if (identity === null) setMemoryIdentity(await bridge.invoke('identity:get', {}));
  return identity ?? { userId: '', agentId: '' };
}

/** The memories that link to one. */
export async function memoryBacklinks(
  name: string,
  projectId: string | null = null,
): Promise<MemoryMention[]> {
  const target = name.trim();
  if (!identity || !hasBridge() || target === '') return [];
  const { userId } = identity;
  const { rows } = await getBridge().invoke('memory:list', {
    userId,
    limit: MOST_SEARCHED,
    projectId,
  });
  return rows
    .filter((memory) => memory.name !== target && memory.body.includes(`[[${target}]]`))
    .map(mentionOf);
}

export async function suggestMemoryNames(
  query: string,
  projectId: string | null = null,
  limit = 10,
): Promise<MemoryMention[]> {
  if (!identity || !hasBridge()) return [];
  const name = query.trim();
  const { rows } = await getBridge().invoke('memory:list', {
    userId: identity.userId,
    limit,
    projectId,
    ...(name !== '' && { name }),
  });
  return rows.map(mentionOf);
}

export async function findMemoryByName(
  name: string,
  projectId: string | null = null,
): Promise<MemoryItem | null> {
  const asked = name.trim();
  if (!identity || !hasBridge() || asked === '') return null;
  return getBridge().invoke('memory:findByName', { ...identity, name: asked, projectId });
}

/** Answers the id of the new memory. */
export async function createMemory(fields: MemoryFields): Promise<string> {
  const bridge = readyBridge();
  if (!identity) throw new Error(NOT_READY);
  const { id } = await bridge.invoke('memory:create', { ...identity, ...fields });
  return id;
}

/** With an `ifMatch`, a memory that has changed since is left as it is. */
export async function updateMemory(
  id: string,
  changes: Partial<MemoryFields> & { ifMatch?: string },
): Promise<boolean> {
  const { ok } = await readyBridge().invoke('memory:update', { id, ...changes });
  return ok;
}

export async function removeMemory(id: string): Promise<boolean> {
  const { ok } = await readyBridge().invoke('memory:remove', { id });
  return ok;
}

export type RestoreRefusal = 'stale-read' | 'name-taken' | 'other';

export async function restoreMemoryRevision(
  id: string,
  version: number,
  ifMatch?: string,
): Promise<{ restored: object } | { refused: RestoreRefusal; message?: string }> {
  const bridge = readyBridge();
  try {
    const restored = await bridge.invoke('memory:restoreRevision', {
      id,
      version,
      ...(ifMatch !== undefined && { ifMatch }),
    });
    return { restored };
  } catch (failure) {
    if (failureKind(failure) === 'precondition_failed') return { refused: 'stale-read' };
    if (isConflict(failure, 'memory-name-taken')) return { refused: 'name-taken' };
    return { refused: 'other', message: failureText(failure) };
  }
}

export type RePinRefusal = 'stale-read' | 'not-suspended' | 'sign-in' | 'other';

/** Makes a memory the person's own, so that its pin holds. */
export async function rePinMemory({
  id,
  version,
}: {
  id: string;
  version: number;
}): Promise<{ done: true } | { done: false; refused: RePinRefusal }> {
  const bridge = readyBridge();
  try {
    await bridge.invoke('memory:rePin', { id, ifMatch: memoryIfMatch({ version, closed: false }) });
    return { done: true };
  } catch (failure) {
    return { done: false, refused: rePinRefusalOf(failure) };
  }
}

function rePinRefusalOf(failure: unknown): RePinRefusal {
  if (failureKind(failure) === 'precondition_failed') return 'stale-read';
  if (isConflict(failure, 'memory-pin-not-suspended')) return 'not-suspended';
  return needsThePerson(failure) ? 'sign-in' : 'other';
}

/** How many memories would go, and what confirms that exactly these are meant. */
export interface ErasureToConfirm {
  count: number;
  fingerprint: string;
}

export type Erasure =
  { erased: number } | { unconfirmed: ErasureToConfirm } | { refused: 'other'; message: string };

/** Only counts until `confirm` holds the fingerprint of what was counted. */
export async function eraseMemoryScope(
  { scope, confirm }: { scope: MemoryScope; confirm?: string },
  bridge: Pick<Bridge, 'invoke'> = readyBridge(),
): Promise<Erasure> {
  try {
    const { erased } = await bridge.invoke('memory:eraseScope', {
      scope,
      ...(confirm !== undefined && { confirm }),
    });
    return { erased };
  } catch (failure) {
    const unconfirmed = isConflict(failure, 'memory-erasure-unconfirmed') && countedIn(failure);
    return unconfirmed ? { unconfirmed } : { refused: 'other', message: failureText(failure) };
  }
}

function countedIn(failure: unknown): ErasureToConfirm | undefined {
  const subjects = memberOf(memberOf(failure, 'details'), 'subjects');
  const [count, fingerprint]: unknown[] = Array.isArray(subjects) ? subjects : [];
  if (!/^\d+$/.test(String(count)) || typeof fingerprint !== 'string' || fingerprint === '') {
    return undefined;
  }
  return { count: Number(count), fingerprint };
}

const isConflict = (failure: unknown, reason: string) =>
  failureKind(failure) === 'conflict' && failureReason(failure) === reason;

const mentionOf = ({ id, name, description }: MemoryItem): MemoryMention => ({
  id,
  name,
  description,
});

const NOT_READY = 'Memory bridge not ready.';

function readyBridge(): Bridge {
  if (!hasBridge()) throw new Error(NOT_READY);
  return getBridge();
}
