/*
 * Tests that a `ThreadFeed` shows the same conversation however live events and stored history are
 * mixed. `conversation` makes up what a service does, `historyAt` cuts out what would be stored at
 * a moment, and `follow` feeds both to one feed in a random order. After each move `messagesOf`
 * checks the messages for order and repeats. Everything random comes from one seed, so the order
 * of the draws is part of each case.
 */
import { expect, it } from 'vitest';
import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { FeedRow } from '../feedRow.ts';
import { testContext } from '../testContext.ts';
import { ThreadFeed } from '../threadFeed.ts';

/** What the service does next: it tells something live, stores something, or both at once. */
interface Happening {
  /**
   * Live events are heard one by one, while a stored message reaches the feed only through a read
   * of the history.
   */
  live?: HeardRunEvent;
  stored?: ThreadMessage;
  ended?: string;
}

/** The same numbers for the same seed, so that a failure can be looked at again. */
function randomOf(seed: number) {
  let state = seed;
  return (below: number) => {
    // The state stays below 2^31, so a draw lies between 0 and `below - 1`. With the seed 0 the
    // first state is 12345, and `random(4)` gives 0.
    state = (state * 1_103_515_245 + 12_345) % 2_147_483_648;
    return Math.floor((state / 2_147_483_648) * below);
  };
}

/** A conversation in which every message begins with its own number. */
function conversation(random: (below: number) => number): Happening[] {
  const happenings: Happening[] = [];
  let clock = Date.parse('2030-01-01T10:00:00Z');
  let written = 0;
  // The clock moves on by 1 to 400 milliseconds, so no two ticks fall on one moment.
  const tick = () => new Date((clock += 1 + random(400))).toISOString();
  const nextText = () => `#${(written += 1)}:${' and so on'.repeat(1 + random(4))}`;
  // The id takes the number of the text written last, so a message has to be made before the next
  // call of `nextText`.
  const message = (role: 'user' | 'assistant', runId: string, content: string, metadata = {}) => ({
    messageId: `message-${written}`,
    role,
    content,
    createdAt: tick(),
    runId,
    metadata,
  });

  // The bound is drawn anew at each check, which gives one to three turns.
  for (let turn = 0; turn < 1 + random(3); turn += 1) {
    const runId = `run-${turn}`;
    const event = (eventType: string, payload: Record<string, unknown>, text?: string) =>
      happenings.push({
        live: {
          eventId: `event-${happenings.length}`,
          eventType,
          payload,
          runId,
          agentId: runId,
          createdAt: tick(),
          category: 'action',
          text: text ?? null,
        },
      });
    happenings.push({ stored: message('user', runId, nextText()) });
    const steps: string[] = [];
    const count = 1 + random(5);
    for (let place = 0; place <= count; place += 1) {
      const stepId = `${runId}-${place}`;
      // The last step of a run always says something, so each run ends with words.
      const does = place === count ? 'say' : (['think', 'use', 'say'] as const)[random(3)];
      tick();
      const startedAt = clock;
      if (does === 'use') {
        const toolArgs = random(2) === 0 ? { path: 'notes.md' } : undefined;
        const about = { stepId, toolName: 'read_file', toolArgs, title: 'Reads', startedAt };
        event('step.update', { ...about, status: 'running' }, 'Reads');
        // With only three pages and three memories to draw from, the same ones can come back in
        // later steps.
        const page = { url: `https://example.org/${random(3)}`, searchId: runId };
        event('tool.web_fetch_url', page);
        event('tool.web_fetch_url', { ...page, status: 'completed' });
        event('memory.recalled', { ids: [`memory-${random(3)}`] });
        event('tool.call_completed', { stepId, output: 'Some notes', facts: { lines: 3 } });
        event('step.update', { ...about, status: 'done' }, 'Reads');
        continue;
      }
      const text = does === 'say' ? nextText() : 'Hm, let me see';
      if (does === 'think') {
        event('step.update', { stepId, titleKind: 'thinking', status: 'running', startedAt });
      }
      for (let length = 0; length < text.length;) {
        // A piece has 1 to 12 characters, and `end` is also the length written so far: after 5
        // characters, a piece of 7 is sent with `accumulatedLength` 12.
        const end = Math.min(text.length, length + 1 + random(12));
        event('channel.stream_delta', {
          agentId: runId,
          runId,
          stepId,
          kind: does === 'say' ? 'text' : 'reasoning',
          delta: text.slice(length, end),
          accumulatedLength: end,
          segment: 0,
          segmentAt: startedAt,
          at: clock,
        });
        length = end;
      }
      if (does === 'think') {
        // Only this event carries the whole thought; the update after it just ends the step.
        event('thought.emitted', { stepId, content: text });
        event('step.update', { stepId, titleKind: 'thinking', status: 'done', startedAt });
        continue;
      }
      steps.push(stepId);
      // The last words of a run are stored as its answer, or as prose like the others.
      const isAnswer = place === count && random(2) === 0;
      const prose = { proseStepId: stepId, proseSegment: 0, startedAt };
      // An answer names the step that wrote it in `nodeIds`, and prose in `proseStepId`, so both
      // ways of matching a stored message with its stream are tried.
      const metadata = isAnswer ? { nodeIds: steps.slice(-1), startedAt } : prose;
      happenings.push({ stored: message('assistant', runId, text, metadata) });
    }
    event('run.completed', {});
    happenings.push({ ended: runId });
  }
  return happenings;
}

function historyAt(happenings: readonly Happening[], moment: number) {
  const past = happenings.slice(0, moment);
  // Messages go newest first. Stream deltas are left out of the events, so words that were only
  // streamed are not in the history.
  return {
    messages: past.flatMap(({ stored }) => stored ?? []).toReversed(),
    events: past.flatMap(({ live }) =>
      live && live.eventType !== 'channel.stream_delta' ? [live] : [],
    ),
  };
}

function messagesOf(rows: readonly FeedRow[]): Map<number, string> {
  const texts = rows.flatMap((row) => {
    if (row.kind === 'stream') return [row.text];
    return row.kind === 'user' || row.kind === 'assistant' ? [row.content] : [];
  });
  // Texts without a whole number give NaN and drop out below. That also spares a stream that has
  // just begun: `#1` of `#12:` has no colon yet and would otherwise pass for message 1.
  const numbered = texts.map((text) => [Number(/^#(\d+):/.exec(text)?.[1]), text] as const);
  const shown = numbered.filter(([number]) => number > 0);
  const numbers = shown.map(([number]) => number);
  expect(numbers, 'each message once, and in order').toEqual(
    [...new Set(numbers)].toSorted((one, other) => one - other),
  );
  return new Map(shown);
}

/** Follows a conversation and reads it in between, in an order that the seed gives. */
function follow(seed: number): void {
  const random = randomOf(seed);
  const happenings = conversation(random);
  const feed = new ThreadFeed(testContext);
  let heard = 0;
  let answered = 0;
  let before = new Map<number, string>();
  while (heard < happenings.length) {
    if (random(4) === 0) {
      // An answer may be older than what was heard, or newer.
      const ahead = Math.min(happenings.length, heard + random(12));
      // What was read never goes back, but it may lag behind what was heard. With 10 heard and 4
      // answered, draws of 5 and 8 give 15 - 8 = 7; draws of 5 and 2 give 13, which is ahead.
      answered = Math.max(answered, ahead - random(12));
      feed.read(historyAt(happenings, answered));
    } else {
      const { live, ended } = happenings[heard] ?? {};
      // A happening that is only stored passes by here without a word to the feed, as it would for
      // a page that has not read again.
      if (live) feed.hear(live);
      if (ended) feed.endRun(ended);
      heard += 1;
    }
    const now = messagesOf(feed.layOut());
    for (const [number, text] of before) {
      // A message may grow from one move to the next, but the text shown before has to remain
      // within it. A message that vanished counts as an empty text and fails.
      expect(now.get(number) ?? '', 'nothing is taken back').toContain(text);
    }
    before = now;
  }

  const everything = historyAt(happenings, happenings.length);
  // After a last full read, the feed that lived through it all must lay out the same rows as one
  // that only read, with no trace of the order of arrival.
  feed.read(everything);
  const reloaded = new ThreadFeed(testContext);
  reloaded.read(everything);
  expect(feed.layOut()).toEqual(reloaded.layOut());
  expect(messagesOf(feed.layOut()).size).toBe(everything.messages.length);
}

it('shows every message once and in order, however live and stored rows come together', () => {
  for (let seed = 0; seed < 500; seed += 1) {
    try {
      follow(seed);
    } catch (error) {
      // The seed goes into the message, so that `follow` can be run again with that one case.
      throw new Error(`with the seed ${seed}`, { cause: error });
    }
  }
});
