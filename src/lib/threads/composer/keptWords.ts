import * as v from 'valibot';
import { messageAttachmentSchema } from '#lib/bridge/channels/messageAttachment.ts';
import { ENTERED } from '#lib/core/keptInTab.ts';

const PREFIX = `${ENTERED}words.`;

const sentSchema = v.object({
  id: v.string(),
  text: v.string(),
  attachments: v.array(messageAttachmentSchema),
});
const keptSchema = v.object({
  text: v.string(),
  /** The stored words that the text goes on from. */
  begun: v.string(),
  /** The writes that may be stored, though no answer has said so. */
  writes: v.optional(v.array(v.string()), []),
  /** What was sent, and may not have arrived. */
  sent: v.array(sentSchema),
});

export type SentWords = v.InferOutput<typeof sentSchema>;
export type KeptWords = v.InferOutput<typeof keptSchema>;

const NOTHING: KeptWords = { text: '', begun: '', writes: [], sent: [] };

/**
 * Keeps in this tab what the service does not have yet, for a page that is left or reloaded before
 * it does. Null forgets it.
 */
export function keepWords(key: string, words: KeptWords | null): void {
  try {
    if (words === null) sessionStorage.removeItem(PREFIX + key);
    else sessionStorage.setItem(PREFIX + key, JSON.stringify(words));
  } catch {
    // Without storage, or room in it, the draft still goes to the service as ever.
  }
}

export function keptWords(key: string): KeptWords {
  try {
    const kept: unknown = JSON.parse(sessionStorage.getItem(PREFIX + key) ?? 'null');
    const { success, output } = v.safeParse(keptSchema, kept);
    return success ? output : NOTHING;
  } catch {
    return NOTHING;
  }
}

/** The drafts of which this tab keeps something. */
export function keysOfKeptWords(): string[] {
  try {
    const keys = Object.keys(sessionStorage).filter((name) => name.startsWith(PREFIX));
    return keys.map((name) => name.slice(PREFIX.length));
  } catch {
    return [];
  }
}
