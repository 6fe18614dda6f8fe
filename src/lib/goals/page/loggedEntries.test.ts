import type { GoalTrack, TrackEntry } from '@dovrane/engines/goals/records.ts';
import { clearToasts, toasts } from '@dovrane/ui/toasts/toasts.svelte.ts';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LoggedEntries, UNDO_MS } from './loggedEntries.svelte.ts';

const track: Pick<GoalTrack, 'id' | 'method'> = { id: 'runs', method: 'train' };
const entry = (id: string, day: string): TrackEntry => ({
  id,
  occurredAt: `2027-01-${day}`,
  kind: 'log',
  measures: {},
});
const monday = entry('monday', '04');
const tuesday = entry('tuesday', '05');

let stored: TrackEntry[];
let refuses: string | undefined;
/** The service answers when this says so. */
let answers: Promise<void> | undefined;
const progressed = vi.fn();
const invoke = vi.fn(async (channel: string, { entryId }: { entryId?: string }) => {
  await answers;
  if (refuses !== undefined) return { ok: false, error: { kind: refuses, message: '' } };
  if (channel === 'goalTracks:entries') return { ok: true, data: stored };
  stored = stored.filter(({ id }) => id !== entryId);
  return { ok: true, data: { method: 'train', state: 'on_track', meter: null, weeks: [] } };
});
const removals = () => invoke.mock.calls.flatMap(([, { entryId }]) => entryId ?? []);

let entries: LoggedEntries;
const shown = () => {
  const all = entries.of(track.id);
  return Array.isArray(all) ? all.map(({ id }) => id) : all;
};

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('window', { dovrane: { invoke } });
  stored = [tuesday, monday];
  refuses = undefined;
  answers = undefined;
  entries = new LoggedEntries(progressed);
  await entries.read(track.id);
});
afterEach(() => {
  vi.clearAllMocks();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  clearToasts();
});

test('what is removed leaves at once, and the service when nobody has taken that back', async () => {
  entries.remove(track, monday);
  entries.remove(track, tuesday);
  expect(shown()).toEqual([]);
  toasts.items.at(-1)?.action?.run();
  expect(shown()).toEqual(['tuesday']);
  await entries.read(track.id);
  expect(shown()).toEqual(['tuesday']);
  expect(removals()).toEqual([]);

  await vi.advanceTimersByTimeAsync(UNDO_MS);
  expect(removals()).toEqual(['monday']);
  expect(progressed).toHaveBeenCalledOnce();
  expect(shown()).toEqual(['tuesday']);
});

test('whoever leaves the page has meant it', async () => {
  entries.remove(track, monday);
  void entries.carryOutAll();
  expect(removals()).toEqual(['monday']);
  await vi.advanceTimersByTimeAsync(UNDO_MS);
  expect(removals()).toEqual(['monday']);
});

test.each([
  ['network', ['tuesday', 'monday']],
  // Somebody was faster on another device.
  ['not_found', ['tuesday']],
])('an entry that could not be removed comes back: %s', async (kind, left) => {
  entries.remove(track, monday);
  refuses = kind;
  await vi.advanceTimersByTimeAsync(UNDO_MS);
  expect(shown()).toEqual(left);
});

test('what is logged while the list is being read stays in it', async () => {
  const { promise, resolve } = Promise.withResolvers<void>();
  answers = promise;
  const reading = entries.read(track.id);
  entries.add(track.id, entry('wednesday', '06'));
  resolve();
  await reading;
  expect(shown()).toEqual(['wednesday', 'tuesday', 'monday']);
});
