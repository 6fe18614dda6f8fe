import { expect, test } from 'vitest';
import { zoneGroups, zoneLabel } from './zoneGroups.ts';
import { timeZoneList } from './zones.ts';

test('time zones stand by part of the world, with their country in the reader’s language', () => {
  const zones = [
    'UTC',
    'Europe/Lisbon',
    'Europe/Athens',
    'America/Argentina/Buenos_Aires',
    'America/Indiana/Knox',
    'Asia/Calcutta',
    'Mars/Olympus',
  ];
  const shown = zoneGroups(zones, 'de', 'Weitere').map(({ label, zones: members }) => [
    label,
    ...members.map(zoneLabel),
  ]);
  expect(shown).toEqual([
    ['Amerika', 'Buenos Aires, Argentinien', 'Knox, Indiana, Vereinigte Staaten'],
    ['Asien', 'Kolkata, Indien'],
    ['Europa', 'Athens, Griechenland', 'Lisbon, Portugal'],
    ['Weitere', 'Olympus', 'UTC'],
  ]);
});

test('every zone that is offered has its country', () => {
  const groups = zoneGroups(timeZoneList(), 'en', 'Others');
  const without = groups.flatMap(({ zones }) => zones).filter(({ country }) => country === '');
  expect(without.map(({ value }) => value)).toEqual(['UTC']);
});
