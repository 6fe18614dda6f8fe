import * as v from 'valibot';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { settingsHref } from '#lib/core/routes/settings.ts';
import { threadHref } from '#lib/core/routes/threads.ts';

const lostEditSchema = v.object({
  /** The table of the sync engine that the object is in, and its id there. */
  domain: v.string(),
  localId: v.string(),
  name: v.optional(v.string()),
  /** The object no longer exists on the other side. */
  deleted: v.fallback(v.boolean(), false),
  /** What the edit contained, line by line. */
  words: v.fallback(v.array(v.string()), []),
});

/** A change that could not be stored, and that the sync engine has kept aside. */
export type LostEdit = v.InferOutput<typeof lostEditSchema>;

/** Null for what is no lost edit. */
export function parseLostEdit(told: unknown): LostEdit | null {
  const edit = v.safeParse(lostEditSchema, told);
  return edit.success ? edit.output : null;
}

/** Those that the host has kept; only a desktop keeps any. Never rejects. */
export async function readLostEdits(bridge: RouteBridge | null): Promise<LostEdit[]> {
  if (!bridge || !isChannelAvailable('sync:lostEdits')) return [];
  try {
    const answer = await bridge.invoke('sync:lostEdits');
    return Array.isArray(answer) ? answer.flatMap((told) => parseLostEdit(told) ?? []) : [];
  } catch {
    // The page stands without them, and the next start asks again.
    return [];
  }
}

export const keyOf = ({ domain, localId }: LostEdit) => JSON.stringify([domain, localId]);

/** The list with the edit in the place of an older one of the same object, or at its end. */
export function withLostEdit(edits: readonly LostEdit[], edit: LostEdit): LostEdit[] {
  const at = edits.findIndex((other) => keyOf(other) === keyOf(edit));
  return at === -1 ? [...edits, edit] : edits.with(at, edit);
}

/** Where the object can be seen; null where it has no page. */
export function lostEditHref({ domain, localId }: LostEdit): string | null {
  if (domain === 'threads') return threadHref(localId);
  return domain === 'user_settings' ? settingsHref('profile') : null;
}
