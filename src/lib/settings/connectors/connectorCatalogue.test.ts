import { expect, it } from 'vitest';
import { splitConnectorCatalogue, type ConnectorDef } from './connectorCatalogue.ts';

const entry = (
  provider: string,
  description: string,
  authType: ConnectorDef['authType'] = 'key',
) => ({ provider, label: provider.toUpperCase(), description, authType });
const catalogue = [
  entry('files', 'Documents', 'lent'),
  entry('tides', 'High water'),
  entry('weather', 'Rain and wind'),
  entry('old', 'Nothing'),
];
const rows = [
  { provider: 'files', status: 'connected' },
  { provider: 'weather', status: 'error' },
  { provider: 'old', status: 'disconnected' },
];

it.each<[string, string[], string[], string[]]>([
  ['', [], ['weather'], ['files', 'tides', 'old']],
  ['', ['files'], ['files', 'weather'], ['tides', 'old']],
  ['  WATER ', [], [], ['tides']],
  ['old no', [], [], ['old']],
  ['snow', ['files'], [], []],
])('finds for "%s", with %j lent, %j connected and %j not', (search, lent, ...expected) => {
  const { connected, available } = splitConnectorCatalogue(catalogue, rows, search, new Set(lent));
  expect([connected, available].map((list) => list.map(({ def }) => def.provider))).toEqual(
    expected,
  );
  expect(connected.find(({ def }) => def.provider === 'files')?.row).toBeUndefined();
});
