import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Outgoing } from './composerDraft.svelte.ts';
import { testDrafts } from './testDrafts.ts';

const KEY = 'thread';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** The same numbers between 0 and 1 for the same seed. */
function chances(seed: number): () => number {
  let state = seed * 7919;
  return () => {
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31;
    return state / 2 ** 31;
  };
}

/** Somebody writes and sends in two windows while the line comes and goes; gives the words that are gone. */
async function write(seed: number): Promise<string[]> {
  const chance = chances(seed);
  const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
  const drafts = testDrafts(() => new Promise((done) => setTimeout(done, chance() * 600)));
  const { state, messages } = drafts;
  const windows = [drafts.openPage(), drafts.openPage()];
  const composers = windows.map((page) => page.of(KEY));
  let [here, there] = composers;
  if (!here || !there) return [];

  const send = async (sent: Outgoing) => {
    const draftEtag = await sent.draftEtag;
    await drafts.say(KEY, sent, draftEtag).then(
      () => sent.arrived(draftEtag),
      () => (messages.has(sent.id) ? sent.arrived(draftEtag) : sent.comeBack()),
    );
  };

  const written: string[] = [];
  for (let act = 0; act < 25; act += 1) {
    const what = chance();
    if (what < 0.5) {
      written.push(`${act}.`);
      here.text = `${here.text} ${act}.`.trimStart();
    } else if (what < 0.62) {
      void here.save();
      [here, there] = [there, here];
      void here.read();
    } else if (what < 0.72) {
      state.offline = !state.offline;
      if (!state.offline) for (const page of windows) void page.save();
    } else if (what < 0.78) state.deaf = !state.deaf;
    else if (what < 0.9 && here.hasContent) void send(here.take());
    await pass(chance() < 0.5 ? chance() * 300 : chance() * 4_000);
  }
  Object.assign(state, { offline: false, deaf: false });
  await pass(60_000);
  const left = [...messages.values(), drafts.textOf(KEY)].join(' ').split(/\s+/);
  return written.filter((word) => !left.includes(word));
}

it('loses no word, whenever the line breaks and whatever window is written in', async () => {
  for (let seed = 1; seed <= 300; seed += 1) expect(await write(seed), `seed ${seed}`).toEqual([]);
});
