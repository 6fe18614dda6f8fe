/*
 * Drives TakeTexts with fake timers and a stubbed fetch. The sound of each take is a word, by
 * which the stub picks the next queued answer; with none left it echoes the word between spaces. A
 * test sets `answers` before `speak`, because adding a take starts sending it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TakeTexts } from './takeTexts.ts';

/** What the service answers, in turn, to the take that consists of this word. */
let answers: Record<string, (Response | Error)[]>;
let sent: [seconds: number, word: string][];

beforeEach(() => {
  vi.useFakeTimers();
  const start = Date.now();
  sent = [];
  vi.stubGlobal('fetch', async (_: string, { body }: { body: Blob }) => {
    const word = await body.text();
    sent.push([Math.round((Date.now() - start) / 1000), word]);
    const answer = answers[word]?.shift() ?? Response.json({ text: ` ${word} ` });
    if (answer instanceof Error) throw answer;
    return answer;
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const away = () => new TypeError('Failed to fetch');
const busy = () => Response.json({ retryAfterSeconds: 7 }, { status: 503 });

function speak(...words: string[]) {
  const texts = new TakeTexts(new AbortController().signal);
  for (const [index, word] of words.entries()) {
    texts.add(index, { sound: new Blob([word]), seconds: 18 });
  }
  return texts;
}

it('sends a take again after a while, and after the wait that the service asks for', async () => {
  answers = { one: [away(), busy(), away()] };
  const texts = speak('one', 'two');
  await vi.runAllTimersAsync();
  await texts.settle();
  // The pauses are 2 seconds, the 7 asked for in place of 5, then 10.
  expect(sent.filter(([, word]) => word === 'one').map(([at]) => at)).toEqual([0, 2, 9, 19]);
  expect([texts.text, texts.missing]).toEqual(['one two', []]);
});

it('tries once more at the end, and then leaves one gap for what is missing together', async () => {
  // Four failures use up the first try and three repeats, so `settle` gets "one" its text; "two"
  // fails there too. A 413 is not repeated, so "three" needs just one answer for each round.
  answers = {
    one: Array.from({ length: 4 }, away),
    two: Array.from({ length: 5 }, away),
    three: [new Response(null, { status: 413 }), new Response(null, { status: 413 })],
  };
  const texts = speak('one', 'two', 'three', 'four');
  await vi.runAllTimersAsync();
  expect(texts.text).toBe('[…] four');
  await texts.settle();
  expect(texts.text).toBe('one […] four');
  expect(texts.missing.map((takes) => takes.length)).toEqual([2]);
});
