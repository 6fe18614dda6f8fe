import { expect, it } from 'vitest';
import { opCardOf, settleOpCard } from '../../opCards.ts';
import { foundIn } from './transportKind.ts';

const cardOf = (tool: string, args: object) => opCardOf(tool, JSON.stringify(args), 's1', 5);

it('asks for stops by a name, and for departures by a stop', () => {
  const stops = { kind: 'transport', subKind: 'stop-search', query: 'Bern', verbState: 'running' };
  expect(cardOf('transit_stops', { query: 'Bern' })).toMatchObject(stops);
  const departures = { subKind: 'departures', query: 'Bern' };
  expect(cardOf('transit_departures', { stop: 'Bern' })).toMatchObject(departures);
});

it.each([
  ['[1]', {}, { status: 'result', verbState: 'done', data: [1] }, 1],
  ['{"departures":[1,2],"stops":[]}', {}, { verbState: 'done' }, 2],
  ['no JSON', {}, { verbState: 'done' }, undefined],
  ['Unknown', { status: 'failed' }, { verbState: 'error', errorMessage: 'Unknown' }, undefined],
  ['', { notRun: true }, { status: 'trace', verbState: 'error', notRun: true }, undefined],
])('says what %s with %o came to', (output, result, card, found) => {
  const call = cardOf('transit_departures', { stop: 'Bern' });
  const settled = call && settleOpCard(call, output, result);
  expect(settled).toMatchObject(card);
  expect(settled?.kind === 'transport' && foundIn(settled)).toBe(found);
});
