import { answeredStreamTest } from '../kinds/assistant/answeredStreams.ts';
import type { FeedRow } from '../feedRow.ts';
import type { StreamRow } from '../kinds/stream/streamKind.ts';
import { normalContentOf } from '#lib/bridge/runEvents/visibleText.ts';
import { isRunningRow } from '../askRow.ts';
import { isOpRow } from '../kinds/call.ts';
import { stepKey } from '#lib/bridge/runEvents/steps.ts';

type Rows = ReadonlyMap<string, FeedRow>;

/**
 * Joins what is stored with what this page has seen live, both by feed key and in feed order. A live
 * row that a stored one covers is dropped, whatever its key; the others stay until they are stored.
 * `forgotten` are keys that were stored once: without a stored row under them, they are gone.
 */
export function mergeLiveRows(
  durable: Rows,
  live: Rows,
  forgotten: ReadonlySet<string>,
): Map<string, FeedRow> {
  const superseded = supersededKeysOf([...durable.values(), ...live.values()]);
  const merged = new Map([...durable].filter(([key]) => !superseded.has(key)));
  if (live.size === 0) return merged;

  const absorbs = absorberOf(durable, live);
  const covers = streamCoverOf(durable, live);
  for (const [key, row] of live) {
    if (superseded.has(key)) continue;
    const stored = durable.get(key);
    if (!stored && forgotten.has(key)) continue;
    const taken =
      row.kind === 'user'
        ? !absorbs(key, row.content)
        : !(row.kind === 'stream' && covers(row, stored)) &&
          (!stored || replacesStored(row, stored));
    if (taken) merged.set(key, row);
  }
  return merged;
}

/**
 * A message that was shown before the service had it comes back under another key. Each stored
 * message absorbs one such row, so that the same words sent twice stay twice.
 */
function absorberOf(durable: Rows, live: Rows): (key: string, content: string) => boolean {
  if (![...live.values()].some(({ kind }) => kind === 'user')) return () => false;
  const free = new Map<string, number>();
  for (const [key, row] of durable) {
    if (row.kind !== 'user' || live.has(key)) continue;
    const content = normalContentOf(row.content);
    free.set(content, (free.get(content) ?? 0) + 1);
  }
  return (key, words) => {
    const content = normalContentOf(words);
    const left = free.get(content) ?? 0;
    if (left === 0 || durable.has(key)) return false;
    free.set(content, left - 1);
    return true;
  };
}

/** Tells whether stored answers say again what a live row says. */
function streamCoverOf(durable: Rows, live: Rows) {
  const answers = [...durable.values()].filter((row) => row.kind === 'assistant');
  const answeredRuns = new Set(answers.map(({ runId }) => runId));
  const answeredTexts = new Set(
    answers.map(({ runId, content }) => `${runId}:${normalContentOf(content)}`),
  );
  const isAnswered = answeredStreamTest(answers, live.values());
  return (row: StreamRow, stored: FeedRow | undefined): boolean => {
    if (!row.runId || !answeredRuns.has(row.runId)) return false;
    if (isAnswered(row)) return true;
    if (row.streaming) return false;
    return stored !== undefined || answeredTexts.has(`${row.runId}:${normalContentOf(row.text)}`);
  };
}

/** The keys of the rows that others make needless: a call's card says more than the line of its step. */
export function supersededKeysOf(rows: Iterable<FeedRow>): Set<string> {
  const keys = new Set<string>();
  for (const row of rows) if (isOpRow(row)) keys.add(stepKey(row.id));
  return keys;
}

/**
 * Whether a live row knows more than the stored row under its key, and takes its place. Stored rows
 * hold all events, also those that were only heard; what they may lack is the newest text, and that
 * the run is over.
 */
function replacesStored(live: FeedRow, stored: FeedRow): boolean {
  if ('streaming' in live && 'streaming' in stored) {
    return live.streaming && live.text.length > stored.text.length;
  }
  return isRunningRow(stored) && !isRunningRow(live);
}
