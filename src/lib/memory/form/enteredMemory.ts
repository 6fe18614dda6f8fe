import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { ENTERED } from '#lib/core/keptInTab.ts';
import type { MemoryFields } from '../channels.ts';
import { MEMORY_KINDS, memoryKindOf } from '../model.ts';
import type { MemoryItem } from '../records.ts';
import { memoryNameOf } from './memoryName.ts';

/** In the order of the form. */
export const FRESHNESS = ['stable', 'medium', 'volatile', 'verify-on-use'] as const;

/** What the form of a memory holds. */
export interface EnteredMemory extends MemoryFields {
  projectId: string | null;
  pinned: boolean;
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
export const finished = <Entered extends EnteredMemory>(entered: Entered): Entered => ({
  ...entered,
  name: memoryNameOf(entered.name),
  description: entered.description.trim(),
});

const KEPT = `${ENTERED}memory`;

const enteredSchema = v.object({
  type: v.picklist(MEMORY_KINDS),
  name: v.string(),
  description: v.string(),
  body: v.string(),
  decayPolicy: v.picklist(FRESHNESS),
  projectId: v.nullable(v.string()),
  pinned: v.boolean(),
});

/** What was written of a new memory in this tab, and not handed in. */
export function keptMemory(): EnteredMemory {
  try {
    const kept = v.safeParse(enteredSchema, jsonIn(sessionStorage.getItem(KEPT) ?? ''));
    return kept.success ? kept.output : emptyMemory();
  } catch {
    return emptyMemory(); // Storage is refused; the page alone keeps it.
  }
}

/** Null forgets it. */
export function keepMemory(entered: EnteredMemory | null): void {
  try {
    if (entered) sessionStorage.setItem(KEPT, JSON.stringify(entered));
    else sessionStorage.removeItem(KEPT);
  } catch {
    // As above; storage may also be full.
  }
}

/** A memory as its form begins; what only a newer service knows becomes the usual. */
export function enteredFrom(memory: MemoryItem): EnteredMemory {
  const { type, name, description, body, decayPolicy, projectId, pinned } = memory;
  return {
    type: memoryKindOf(type) ?? 'reference',
    name,
    description,
    body,
    decayPolicy: FRESHNESS.find((policy) => policy === decayPolicy) ?? 'stable',
    projectId,
    pinned,
  };
}
