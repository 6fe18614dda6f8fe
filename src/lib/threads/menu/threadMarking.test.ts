import { expect, test } from 'vitest';
import { localService } from '#lib/bridge/account/accountStores.ts';
import { glyphLabelOf, placeLabelOf, threadMarking } from './threadMarking.ts';

const on = (deviceId: string, asleep = false) =>
  ({
    kind: 'device',
    deviceId,
    deviceLabel: deviceId === 'nameless' ? null : 'Desk',
    asleep,
  }) as const;
const cloud = { kind: 'cloud', deviceId: null, deviceLabel: null, asleep: false } as const;

test.each([
  [cloud, 'resting', 'cloud', 'cloud', 'cloud'],
  [cloud, 'running', 'cloud', 'runningCloud', 'cloud'],
  [cloud, 'waiting', 'cloud', 'waiting', 'cloud'],
  [on('me', true), 'running', 'here', 'runningHere', 'here'],
  [on('desk'), 'resting', 'away', 'on Desk', 'on Desk'],
  [on('desk'), 'running', 'away', 'runningOn Desk', 'on Desk'],
  [on('nameless'), 'running', 'away', 'runningAway', 'aComputer'],
  [on('desk', true), 'running', 'asleep', 'asleepOn Desk', 'asleepOn Desk'],
  [on('nameless', true), 'resting', 'asleep', 'asleep', 'asleep'],
] as const)('%o, %s, is %s', (place, state, seen, glyph, label) => {
  const marking = threadMarking({ nature: 'atelier', place, state }, 'me');
  const written = [glyphLabelOf(marking), placeLabelOf(marking)].map(({ key, params }) =>
    [key.split('.').at(-1), params?.name].filter(Boolean).join(' '),
  );
  expect([marking.nature, marking.place, ...written]).toEqual(['workshop', seen, glyph, label]);
});

test('what a service on this computer keeps is here', () => {
  localService.set(true);
  const marking = threadMarking({ nature: 'discussion', place: cloud, state: 'resting' }, null);
  localService.reset();
  expect(placeLabelOf(marking).key).toBe('threads.place.here');
});

test('a computer without an id is never this one', () => {
  const place = { ...on('desk'), deviceId: null };
  expect(threadMarking({ nature: 'tache', place, state: 'resting' }, null).place).toBe('away');
});
