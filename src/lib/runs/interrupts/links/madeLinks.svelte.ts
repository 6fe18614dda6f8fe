import * as v from 'valibot';
import { getBridge } from '#lib/bridge/access/getBridge.ts';

/** A link that a run was allowed to make, and that the person may want to send on. */
export interface MadeLink {
  threadId: string;
  runId: string;
  interruptId: string;
  /** What it leads to. */
  name: string;
}

let made = $state.raw<readonly MadeLink[]>([]);

export function madeLinksOf(threadId: string): MadeLink[] {
  return made.filter((link) => link.threadId === threadId);
}

export function showMadeLink(link: MadeLink): void {
  made = [...made, link];
}

export function forgetMadeLink({ interruptId }: MadeLink): void {
  made = made.filter((link) => link.interruptId !== interruptId);
}

const linkEventSchema = v.object({
  payload: v.object({ interruptId: v.string(), link: v.pipe(v.string(), v.url()) }),
});

/** The address of the link made after a question of a run; null while the run has not told it. */
export async function readMadeLink(runId: string, interruptId: string): Promise<string | null> {
  let after: string | undefined;
  do {
    const page = await getBridge().invoke('thread:run-events', { runId, limit: 500, after });
    for (const event of page.events) {
      const { success, output } = v.safeParse(linkEventSchema, event);
      if (success && output.payload.interruptId === interruptId) return output.payload.link;
    }
    after = page.next ?? undefined;
  } while (after !== undefined);
  return null;
}
