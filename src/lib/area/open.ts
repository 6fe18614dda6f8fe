import { goto } from '$app/navigation';
import { kindOf, type Thing } from './things.ts';

/** Opens a thing of any area: over the page, beside the conversation that is shown, or on its own page. */
export async function open({ kind, id }: Thing): Promise<void> {
  const known = kindOf(kind);
  if (known && !known.open?.(id)) await goto(known.href(id));
}
