import * as v from 'valibot';
import type { SharedDocument } from '../together/document.ts';
import type { Frontiers, LoroDoc } from '../together/loro.ts';
import { redoRun, runsOf, undoRun } from '../together/runs.ts';

/** What a run wrote into one file: the document before and after. */
export interface RunSpan {
  path: string;
  before: Frontiers;
  after: Frontiers;
}

export interface RunRecord {
  key: string;
  by: string;
  at: string;
  spans: RunSpan[];
  undone: boolean;
  /** When it was taken back last. */
  annulled?: { at: string };
}

const peer = v.custom<`${number}`>((id) => typeof id === 'string' && /^\d+$/.test(id));
const frontiers = v.array(v.object({ peer, counter: v.number() }));
const spanSchema = v.object({
  run: v.string(),
  path: v.string(),
  before: frontiers,
  after: frontiers,
});

/** `passage` tells the openings of a run apart; of each, the last span of a path counts. */
export const noteSpan = (document: SharedDocument, run: string, passage: string, span: RunSpan) =>
  document.edit('runs', () =>
    spansIn(document.loro).set(JSON.stringify([run, passage, span.path]), { run, ...span }),
  );

/** The oldest run first. */
export function runRecords(document: SharedDocument): RunRecord[] {
  const spans = Object.values(spansIn(document.loro).toJSON()).flatMap((value) => {
    const span = v.safeParse(spanSchema, value);
    return span.success ? [span.output] : [];
  });
  return runsOf(document).map((run) => {
    const at = annulledIn(document.loro).get(run.key);
    return {
      ...run,
      spans: spans.flatMap(({ run: key, ...span }) => (key === run.key ? [span] : [])),
      ...(run.undone && typeof at === 'string' && { annulled: { at } }),
    };
  });
}

/** Takes back what a run wrote, and nothing else. */
export function undoPageRun(document: SharedDocument, key: string): boolean {
  const { spans = [] } = runRecords(document).find((run) => run.key === key) ?? {};
  if (spans.some((span) => writersOf(document.loro, span) > 1)) {
    throw new Error("a span holds more than one peer's operations");
  }
  const isUndone = undoRun(document, key);
  if (isUndone) {
    const at = new Date().toISOString();
    document.edit('runs', () => annulledIn(document.loro).set(key, at));
  }
  return isUndone;
}

export const redoPageRun = (document: SharedDocument, key: string): boolean =>
  redoRun(document, key);

const spansIn = (loro: LoroDoc) => loro.getMap('spans');
const annulledIn = (loro: LoroDoc) => loro.getMap('annulled');

/** How many have written between the two ends of a span. */
function writersOf(loro: LoroDoc, { before, after }: RunSpan): number {
  const [then, later] = [before, after].map((ends) => {
    const version = loro.frontiersToVV(ends);
    const counts = version.toJSON();
    version.free();
    return counts;
  });
  return [...(later ?? [])].filter(([id, count]) => count > (then?.get(id) ?? 0)).length;
}
