import { answeredStreamTest } from '../rules/answeredStream.ts';
import type { FeedRow, StreamRow } from '../rules/feedRow.ts';
import { normalContentOf } from '../rules/normalContent.ts';
import { replacesStored } from '../rules/replacementTest.ts';
import { supersededKeysOf } from '../rules/supersededKey.ts';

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
