import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { ENTERED } from '#lib/core/keptInTab.ts';
import type { MemoryFields } from '../channels.ts';
import { DECAY_POLICIES, MEMORY_KINDS, memoryKindOf } from '../model.ts';
import type { MemoryItem } from '../records.ts';
import { memoryNameOf } from './memoryName.ts';

/** What the form of a memory holds. */
export interface EnteredMemory extends MemoryFields {
  projectId: string | null;
  pinned: boolean;
  /** What the person has read of it; what an agent writes meanwhile is not to be lost unseen. */
  version?: number | undefined;
}

export const emptyMemory = (): EnteredMemory => ({
  type: 'user',
  name: '',
  description: '',
  body: '',
  decayPolicy: 'stable',
  projectId: null,
  pinned: false,
});

/** Nothing is sent without a name, a summary and a text. */
export const isComplete = ({ name, description, body }: EnteredMemory): boolean =>
  memoryNameOf(name) !== '' && description.trim() !== '' && body.trim() !== '';

/** As it is sent; the text stays as it was typed. */
export const finished = (entered: EnteredMemory): EnteredMemory => ({
  ...entered,
  name: memoryNameOf(entered.name),
  description: entered.description.trim(),
});

const enteredSchema = v.object({
  type: v.picklist(MEMORY_KINDS),
  name: v.string(),
  description: v.string(),
  body: v.string(),
  decayPolicy: v.picklist(DECAY_POLICIES),
  projectId: v.nullable(v.string()),
  pinned: v.boolean(),
  version: v.optional(v.number()),
});

/** What was written in this tab of a new memory, or of the one with this id, and not handed in. */
export function keptMemory(id = 'new'): EnteredMemory | null {
  try {
    const kept = jsonIn(sessionStorage.getItem(keptAs(id)) ?? '');
    return v.is(enteredSchema, kept) ? kept : null;
  } catch {
    return null; // Storage is refused; the page alone keeps it.
  }
}

/** Null forgets it. */
export function keepMemory(entered: EnteredMemory | null, id = 'new'): void {
  try {
    if (entered) sessionStorage.setItem(keptAs(id), JSON.stringify(entered));
    else sessionStorage.removeItem(keptAs(id));
  } catch {
    // As above; storage may also be full.
  }
}

const keptAs = (id: string) => `${ENTERED}memory.${id}`;

/** A memory as its form begins; what only a newer service knows becomes the usual. */
export function enteredFrom(memory: MemoryItem): EnteredMemory {
  const { type, name, description, body, decayPolicy, projectId, pinned, version } = memory;
  return {
    type: memoryKindOf(type) ?? 'reference',
    name,
    description,
    body,
    decayPolicy: DECAY_POLICIES.find((policy) => policy === decayPolicy) ?? 'stable',
    projectId,
    pinned,
    version,
  };
}
