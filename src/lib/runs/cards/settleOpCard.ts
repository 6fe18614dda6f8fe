/*
 * Turns the card of a started call into a new card for the finished one and leaves the old card as
 * it was. A call that did not run is handled first; after that, the kind of card decides how
 * output and result are merged in. File cards take their own path, because a failure there can
 * stay open when pendingHint returns a text. Optional fields pass through given, which leaves out
 * undefined ones, so that a missing value does not overwrite what the card has.
 */
import { jsonIn } from '#lib/core/jsonIn.ts';
import { given, textAt } from '../events/payload.ts';
import { recordIn } from '../events/recordIn.ts';
import type { EditHunk, FileOpCard, OpCard, SiteOpCard, ToolResult } from '../rules/opCard.ts';
import { diffHunksOf, type HunkPlace } from './diffHunks.ts';
import { lineNumber } from './editHunk.ts';
import { withFileFacts } from './fileOp.ts';
import { hitsOf } from './matchOp.ts';
import { pageIn } from './pageOp.ts';
import { siteBuildIn, siteIdIn } from './siteOp.ts';

/** Says why the agent will try again what failed with a file; undefined when it won't. */
export type PendingHint = (action: FileOpCard['action'], output: string) => string | undefined;

/** The card with what came of its call. */
export function settleOpCard(
  card: OpCard,
  output: string,
  result: ToolResult,
  pendingHint?: PendingHint,
): OpCard {
  // This comes before the status is looked at, so a refused call becomes neither a result nor an
  // error.
  if (result.notRun) return notRunCard(card, result.notRun);
  const failed = result.status === 'failed';
  const facts = failed ? undefined : result.facts;
  const error = given({ errorMessage: failed ? output || undefined : undefined });
  const status = failed ? 'error' : 'result';
  switch (card.kind) {
    case 'fileop':
      return settledFileOp(card, output, result, pendingHint);
    case 'shellop':
      return { ...card, status, failed, ...given({ output: output || undefined, facts }) };
    case 'matchop': {
      if (failed) return { ...card, status, ...error };
      const { hits, total } = hitsOf(card.action, output);
      // Counts from the tool come before the one read from the output. A count of 0 is kept,
      // because ?? skips just null and undefined.
      const totalHits = facts?.matches ?? facts?.total ?? facts?.files ?? total;
      return { ...card, status, hits, ...given({ totalHits, facts }) };
    }
    case 'todoop':
      return { ...card, status, ...error };
    case 'imageop': {
      if (failed) return { ...card, status, ...error };
      const made = recordIn(output) ?? {};
      return {
        ...card,
        status,
        ...given({
          path: textAt(made, 'path'),
          model: card.model ?? textAt(made, 'model'),
          size: card.size ?? textAt(made, 'size'),
        }),
      };
    }
    case 'transport':
      if (failed) return { ...card, status, verbState: 'error', ...error };
      // jsonIn lets a list such as [1] through, which recordIn would turn into undefined.
      return { ...card, status, verbState: 'done', ...given({ data: jsonIn(output) }) };
    case 'pageop':
      if (failed) return { ...card, status, verbState: 'error', ...error };
      return { ...card, status, verbState: 'done', ...given({ page: pageIn(output) }) };
    case 'questionop':
      return { ...card, status, ...given({ answers: failed ? undefined : result.answers }) };
    case 'site':
      return failed ? { ...card, status } : settledSite(card, output);
  }
}

function settledFileOp(
  card: FileOpCard,
  output: string,
  { status, facts, range, editHunks = [], gitDiff = '', toolPath }: ToolResult,
  pendingHint?: PendingHint,
): FileOpCard {
  // A relative path gives way to the one the tool reports; a path that starts with '/' stays.
  const path = toolPath && !card.path.startsWith('/') ? toolPath : card.path;
  if (status === 'failed') {
    const hint = pendingHint?.(card.action, output);
    return {
      ...card,
      path,
      status: hint === undefined ? 'error' : 'trace',
      ...given({
        pendingHint: hint,
        errorMessage: hint === undefined && output ? output : undefined,
      }),
    };
  }
  const hunks = diffHunksOf(gitDiff, editHunks);
  // Without hunks from the diff, the edits that were asked for remain and take their lines by
  // position: the second edit gets those of the second hunk.
  const edits = hunks.length > 0 ? hunks : card.edits?.map(placedAt(editHunks));
  const settled: FileOpCard = {
    ...card,
    path,
    status: 'result',
    ...given({
      edits,
      targetLine: card.targetLine ?? lineNumber(range?.[0]),
      targetLineEnd: card.targetLineEnd ?? lineNumber(range?.[1]),
    }),
  };
  // Facts go on last, so their range beats the one set above: [3, 9] over [2, 8] makes 3 the first
  // line.
  return facts ? withFileFacts(settled, facts) : settled;
}

/** The tool knows where in the file an edit took place. */
function placedAt(places: readonly HunkPlace[]) {
  return (edit: EditHunk, index: number): EditHunk => ({
    ...edit,
    ...given({
      startLine: lineNumber(places[index]?.startLine),
      endLine: lineNumber(places[index]?.endLine),
    }),
  });
}

/** A new site has its id from its first build on. */
function settledSite(card: SiteOpCard, output: string): SiteOpCard {
  // A known site counts as built again even if the answer can't be read. A new one needs an id in
  // the answer, or its card becomes an error.
  if (card.siteId !== null) {
    return { ...card, status: 'result', ...given({ built: siteBuildIn(output) }) };
  }
  const siteId = siteIdIn(output);
  return siteId === undefined
    ? { ...card, status: 'error' }
    : { ...card, status: 'result', siteId };
}

/** A call that was refused or skipped did nothing, and that is no failure. */
function notRunCard(card: OpCard, reason: string | true): OpCard {
  // The value true says that the call did not run but not why, so the card gets no text.
  const why = typeof reason === 'string' ? reason : undefined;
  const settled = { status: 'trace', notRun: true } as const;
  switch (card.kind) {
    case 'fileop':
    case 'imageop':
      return { ...card, ...settled, ...given({ pendingHint: why }) };
    // These cards also carry a verbState, which would otherwise stay 'running' for good.
    case 'transport':
    case 'pageop':
      return { ...card, ...settled, verbState: 'error', ...given({ errorMessage: why }) };
    default:
      return { ...card, ...settled, ...given({ errorMessage: why }) };
  }
}
