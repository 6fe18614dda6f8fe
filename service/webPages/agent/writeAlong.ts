import { linesOf } from '@dovrane/engines/pages/mergeTexts.ts';
import { isSiteTextFile } from '@dovrane/engines/pages/siteFiles.ts';
import { changesOf } from '@dovrane/engines/together/changesOf.ts';
import { passageOf } from '@dovrane/engines/together/runs.ts';
import { letFollow } from '../../area/letFollow.ts';
import type { ActingCall } from '../../area/tool.ts';
import { agentNameFor } from '../../collab/agentComments.ts';
import { iso } from '../../common/clock.ts';
import type { PageSeat } from './pageSeat.ts';

/** What becomes of a file: null where there is none yet; undefined when it cannot be done there. */
export type Plan = (text: string | null) => string | undefined;

export type Written = 'done' | 'impossible' | 'stopped';

/** About as fast as people follow. */
const PACE_MS = 150;
const LINES_A_STEP = 4;

/**
 * Writes into a file as an agent does that has it open: a few lines at a time, each joined with what people write there
 * meanwhile. A call that goes on after the service was started anew finds what it has written already.
 */
export async function writeAlong(
  { service, run, stepId, stopped }: ActingCall,
  { page, point, isOver }: PageSeat,
  path: string,
  plan: Plan,
): Promise<Written> {
  const part = `${stepId} ${path}`;
  const known = passageOf(page.document, run.id, part);
  const begun = known ? page.textAt(path, known.before) : page.text(path);
  const planned = plan(begun);
  if (planned === undefined || !isSiteTextFile(path, Buffer.byteLength(planned))) {
    return 'impossible';
  }
  const steps = [...stepsTo(begun ?? '', planned)];
  const done = known?.openings ?? 0;
  const seen = done > 0 ? steps[done - 1]?.text : begun;
  if (typeof seen === 'string') page.noteCopy(path, seen);
  const by = agentNameFor(service, run.accountId);
  for (const { text, place } of steps.slice(done)) {
    const at = iso(service.clock.now());
    page.applyAgentWrite({ run: { key: run.id, by, at, part }, files: [{ path, text }] });
    point(path, Math.min(place, page.text(path)?.length ?? 0));
    await letFollow({ service, stopped }, PACE_MS);
    if (stopped.aborted || isOver()) return 'stopped';
  }
  return 'done';
}

/** From one text to another, change by change; what is replaced goes with the last lines that come in its place. */
function* stepsTo(from: string, to: string): Generator<{ text: string; place: number }> {
  const lines = [...linesOf(from)];
  let shift = 0;
  for (const { from: start, gone, put } of changesOf(linesOf(from), linesOf(to))) {
    const at = start + shift;
    for (let written = 0; written === 0 || written < put.length; written += LINES_A_STEP) {
      const next = put.slice(written, written + LINES_A_STEP);
      const isLast = written + LINES_A_STEP >= put.length;
      lines.splice(at + written, isLast ? gone.length : 0, ...next);
      const place = lines.slice(0, at + written + next.length).join('').length;
      yield { text: lines.join(''), place };
    }
    shift += put.length - gone.length;
  }
}
