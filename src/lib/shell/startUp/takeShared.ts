import { goto } from '$app/navigation';
import { startDraftKey } from '#lib/bridge/channels/draftKeys.ts';
import type { SharedItem } from '#lib/bridge/device/deviceAdapter.ts';
import { startHref } from '#lib/core/routes/threads.ts';
import { addStartFiles } from '#lib/threads/startFiles.ts';

/** What other apps share into this one stands ready for a new conversation. */
export async function takeShared(items: readonly SharedItem[]): Promise<void> {
  const files = items.flatMap((item) => ('file' in item ? [item.file] : []));
  const unreadable = items.flatMap((item) => ('why' in item ? [item.name] : []));
  await addStartFiles(startDraftKey(null), files, unreadable);
  const prompt = items.flatMap((item) => ('text' in item && item.text) || []).join('\n');
  await goto(startHref(null, prompt === '' ? {} : { prompt }));
}
