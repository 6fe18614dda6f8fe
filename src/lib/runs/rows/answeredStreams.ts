import { answeredStreamTest } from '../rules/answeredStream.ts';
import type { FeedRow } from '../rules/feedRow.ts';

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
