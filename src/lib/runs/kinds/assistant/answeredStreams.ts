import type { FeedRow } from '../../feedRow.ts';
import type { StreamRow } from '../stream/streamKind.ts';
import type { AssistantRow } from './assistantKind.ts';
import { normalContentOf } from '#lib/bridge/runEvents/visibleText.ts';
import { stepIdOfSegment } from '#lib/bridge/runEvents/steps.ts';

/** Takes out, in place, the prose that an answer says again. */
export function dropAnsweredStreams(rows: FeedRow[]): void {
  const answers = rows.filter((row) => row.kind === 'assistant');
  if (answers.length === 0) return;
  const isAnswered = answeredStreamTest(answers, rows);
  for (let index = rows.length - 1; index >= 0; index -= 1) {
    const row = rows[index];
    if (row?.kind === 'stream' && isAnswered(row)) rows.splice(index, 1);
  }
}

/**
 * Tells which prose the answers of runs say again. Of each step that an answer names, that is the last
 * text: those before it led to a tool, and stay beside the answer.
 */
export function answeredStreamTest(
  answers: Iterable<AssistantRow>,
  streams: Iterable<FeedRow>,
): (row: StreamRow) => boolean {
  const byRun = new Map<string, AssistantRow[]>();
  const steps = new Set<string>();
  for (const answer of answers) {
    if (!answer.runId) continue;
    byRun.set(answer.runId, [...(byRun.get(answer.runId) ?? []), answer]);
    for (const stepId of answer.stepIds) steps.add(`${answer.runId}:${stepId}`);
  }
  const closing = byRun.size === 0 ? new Set() : closingStreams(streams);
  return (row) => {
    const ofRun = row.runId ? byRun.get(row.runId) : undefined;
    if (!ofRun) return false;
    if (!row.streaming) return closing.has(row) && steps.has(stepOf(row) ?? '');
    // The answer may be stored before the page has heard the last of its words.
    const text = normalContentOf(row.text);
    return ofRun.some(({ content }) => normalContentOf(content).startsWith(text));
  };
}

function closingStreams(rows: Iterable<FeedRow>): ReadonlySet<unknown> {
  const last = new Map<string, StreamRow>();
  for (const row of rows) {
    const step = row.kind === 'stream' ? stepOf(row) : undefined;
    if (row.kind !== 'stream' || step === undefined) continue;
    const before = last.get(step);
    if (!before || (row.segment ?? 0) >= (before.segment ?? 0)) last.set(step, row);
  }
  return new Set(last.values());
}

/** Names the step of a run; undefined for a text that belongs to no run or no step. */
function stepOf(row: StreamRow): string | undefined {
  const stepId = stepIdOfSegment(row.id);
  return row.runId && stepId !== undefined ? `${row.runId}:${stepId}` : undefined;
}
