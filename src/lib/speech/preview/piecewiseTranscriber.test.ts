/*
 * Plays a speaker to the transcriber with a clock that moves only in `hear`, which reports a
 * level, queues one answer and lets one turn run. Pieces last ten seconds, and `asked` shows which
 * were sent.
 */
import { expect, it } from 'vitest';
import { PiecewiseTranscriber } from './piecewiseTranscriber.ts';

/** Each piece says its own number, and how often it was asked for. */
function listen() {
  let now = 0;
  let pieces = 0;
  let shown = '';
  const asked: string[] = [];
  const answers: (string | null)[] = [];
  const transcriber = new PiecewiseTranscriber({
    record() {
      const piece = new Blob([`piece ${(pieces += 1)}`]);
      return { read: () => piece, close: async () => piece, drop() {} };
    },
    now: () => now,
    pieceMs: 10_000,
    async send(recording) {
      asked.push(await recording.text());
      return answers.shift() ?? null;
    },
    show: (text) => (shown = text),
  });
  return {
    transcriber,
    asked,
    async hear(seconds: number, level: number, answer: string | null = null) {
      now += seconds * 1000;
      transcriber.hear(level);
      // Overwrites the slot, so that an answer left by a turn that sent nothing is not used later.
      answers[0] = answer;
      await transcriber.turn();
      return shown;
    },
  };
}

it('shows what was said of all pieces, and keeps what it had when an answer is missing', async () => {
  const { hear, transcriber, asked } = listen();
  expect(await hear(1, 0.01)).toBe('');
  expect(await hear(2, 0.5, 'we')).toBe('we');
  // The end of the word may not have been in the last one.
  expect(await hear(2, 0.01, 'we went')).toBe('we went');
  // Last heard at 3 seconds and sent at 5, so nothing is new and this answer stays unused.
  expect(await hear(1, 0.01, 'nobody spoke')).toBe('we went');
  // At 10 seconds the first piece closes; without an answer its earlier text is kept.
  expect(await hear(4, 0.5)).toBe('we went');
  expect(await hear(2, 0.5, 'up at dawn')).toBe('we went up at dawn');
  expect(asked).toEqual(['piece 1', 'piece 1', 'piece 1', 'piece 2']);
  transcriber.stop();
  expect(await hear(2, 0.5, 'too late')).toBe('we went up at dawn');
});
