import { SvelteMap } from 'svelte/reactivity';
import * as v from 'valibot';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { fillAddress } from '#lib/bridge/channels/address.ts';
import { BROWSER_FRAME_ADDRESS } from '#lib/bridge/channels/browser.ts';
import { browserPreviewOf } from '#lib/bridge/runs/runFrames.ts';

/** What the browser of a run showed at one step. */
interface BrowserStep {
  /** Grows with everything that happens in the browser. */
  step: number;
  url: string;
  /** The picture of the page. */
  screenshotUrl?: string | undefined;
  /** A person may act in the browser now. */
  mayTake: boolean;
}

const stepSchema = v.object({
  step: v.number(),
  url: v.fallback(v.string(), ''),
  screenshotUrl: v.optional(v.string()),
  mayTake: v.fallback(v.boolean(), false),
});

const sessions = new SvelteMap<string, readonly BrowserStep[]>();
let following = false;

/**
 * What the browser of a run shows, from now on and from before. A page that comes later has missed
 * what was told live, and reads it from the run's history.
 */
export async function followRunBrowser(runId: string): Promise<void> {
  if (!hasBridge()) return;
  const bridge = getBridge();
  if (!following) {
    following = true;
    bridge.on('preview:browser', (preview) => keep(preview.runId, preview));
  }
  let after: string | undefined;
  do {
    const page = await bridge.invoke('thread:run-events', { runId, limit: 500, after });
    for (const event of page.events) {
      const preview = browserPreviewOf(event);
      if (!preview) continue;
      const { shown, frame } = preview;
      const screenshotUrl = frame && fillAddress(BROWSER_FRAME_ADDRESS, { runId, frame });
      keep(runId, { ...shown, ...(screenshotUrl && { screenshotUrl }) });
    }
    after = page.next ?? undefined;
  } while (after !== undefined);
}

/** The newest picture of the run's browser. */
export function latestFrame(runId: string): BrowserStep | undefined {
  return sessions.get(runId)?.findLast(({ screenshotUrl }) => screenshotUrl !== undefined);
}

/** The number of the newest step; 0 for a run without a browser. */
export function latestStep(runId: string): number {
  return sessions.get(runId)?.at(-1)?.step ?? 0;
}

export function mayTakeOver(runId: string): boolean {
  return sessions.get(runId)?.at(-1)?.mayTake ?? false;
}

function keep(runId: string, preview: unknown): void {
  const { success, output } = v.safeParse(stepSchema, preview);
  if (!success) return;
  const known = (sessions.get(runId) ?? []).filter(({ step }) => step !== output.step);
  sessions.set(
    runId,
    [...known, output].toSorted((one, other) => one.step - other.step),
  );
}
