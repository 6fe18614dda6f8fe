import { expect, it } from 'vitest';
import type { ThreadPlace } from '#lib/bridge/channels/threads.ts';
import { createArtifactAutoOpener } from './artifactAutoOpener.ts';
import { DEVICE_AWAKE_WINDOW, runningPerDevice, runPlace } from './runPlace.ts';
import { rememberRunThread, runOfThread, threadOfRun } from './runThreads.svelte.ts';

const NOW = 10 * DEVICE_AWAKE_WINDOW;
const nowhere = { originDeviceId: null, originDeviceLabel: null, originDeviceLastSeenAt: 0 };
const laptop = {
  originDeviceId: 'l',
  originDeviceLabel: 'Laptop',
  originDeviceLastSeenAt: NOW - 5,
};
const at = (deviceId: string | null, asleep = false): { place: ThreadPlace } => ({
  place: { kind: deviceId ? 'device' : 'cloud', deviceId, deviceLabel: 'Desk', asleep },
});

it.each([
  ['in the cloud', { ...laptop, ...at(null) }, null, { kind: 'cloud', pilotable: true }],
  ['of no device', nowhere, null, { kind: 'cloud', pilotable: true }],
  [
    'here, asleep or not',
    { ...nowhere, ...at('me', true) },
    null,
    { kind: 'here', pilotable: true },
  ],
  [
    'where it came from',
    laptop,
    null,
    { kind: 'device', pilotable: true, label: 'Laptop', lastSeenAt: NOW - 5 },
  ],
  [
    'asleep',
    { ...nowhere, ...at('d', true) },
    null,
    { kind: 'device', pilotable: false, label: 'Desk', lastSeenAt: 0 },
  ],
  [
    'awake again',
    { ...nowhere, ...at('d', true) },
    NOW - 1,
    { kind: 'device', pilotable: true, label: 'Desk', lastSeenAt: NOW - 1 },
  ],
])('finds a run %s', (_, run, lastSeen, place) => {
  expect(runPlace(run, 'me', NOW, () => lastSeen)).toEqual(place);
});

it('counts what goes on on each device', () => {
  const counts = runningPerDevice([
    { ...laptop, status: 'running' },
    { ...laptop, ...at('d'), status: 'queued' },
    { ...laptop, ...at(null), status: 'running' },
    { ...laptop, status: 'idle' },
  ]);
  expect([...counts]).toEqual([
    ['l', 1],
    ['d', 1],
  ]);
});

it('knows the latest run of a thread, and the thread of every run', () => {
  rememberRunThread('r1', 't');
  rememberRunThread('r2', 't');
  expect([runOfThread('t'), threadOfRun('r1'), threadOfRun('r3')]).toEqual(['r2', 't', undefined]);
});

it('opens an artefact that is being written, and leaves alone who looks elsewhere', () => {
  const open = createArtifactAutoOpener();
  const writing = { stepId: 's', artifactId: 'art_a', phase: 'writing', pages: [] } as const;
  const situation = {
    url: new URL('https://a.b/thread/t'),
    busy: false,
    threadId: 't',
    live: true,
    hasRoom: true,
    writings: [writing],
  };
  const elsewhere = { ...situation, url: new URL('https://a.b/thread/t?run=r') };
  expect(open(elsewhere)).toBeUndefined();
  expect(open({ ...situation, busy: true })).toBeUndefined();
  expect(open({ ...situation, writings: [{ ...writing, phase: 'done' }] })).toBeUndefined();
  expect(open(situation)).toBe('/thread/t/artifact/art_a');
  expect(open({ ...situation, url: new URL('https://a.b/thread/t/artifact/a') })).toBeUndefined();
  expect(open(situation)).toBeUndefined();

  // Between two steps that write it.
  const between = { ...writing, phase: 'done', more: true } as const;
  const openBetween = createArtifactAutoOpener();
  expect(openBetween({ ...situation, writings: [between] })).toBe('/thread/t/artifact/art_a');
  const ended = { ...writing, phase: 'done' } as const;
  expect(openBetween({ ...situation, writings: [between, ended] })).toBeUndefined();

  const openAgain = createArtifactAutoOpener();
  const tries = [1, 2, 3, 4].map(() => openAgain(situation));
  expect(tries.filter(Boolean)).toHaveLength(3);
});
