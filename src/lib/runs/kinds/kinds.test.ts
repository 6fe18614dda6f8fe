import { expect, it } from 'vitest';
import { KINDS, type Kinds } from './all.ts';
import { settleRowAtRunEnd } from '../askRow.ts';
import { callKind } from './call.ts';
import type { RowOf } from '../feedRow.ts';
import { shellKind } from './shell/shellKind.ts';

const { cardOf, standing } = shellKind;

it('does not compile a kind that leaves something out', () => {
  // @ts-expect-error what the tool answered would be lost
  callKind<RowOf<'shellop'>>({ cardOf, standing });
  // @ts-expect-error no burst would know how to count it
  callKind<RowOf<'shellop'>>({ cardOf, answered: () => ({}) });
  const { key: _, ...keyless } = shellKind;
  // @ts-expect-error its rows would have no key
  const listed: Kinds = { ...KINDS, shellop: keyless };
  // @ts-expect-error a kind without a line in the list
  const missing: Kinds = {};
  expect([listed, missing]).toHaveLength(2);
});

it('settles what a run leaves open', () => {
  const base = { id: 'a', timestamp: 0 };
  const page = { ...base, kind: 'pageop', verbState: 'running', status: 'action' } as const;
  const said = { key: 'goto', object: null, quoted: false, meta: null };
  expect(settleRowAtRunEnd({ ...page, said })).toMatchObject({ status: 'error' });
  const shell = { ...base, kind: 'shellop', action: 'exec', session: 'default' } as const;
  expect(settleRowAtRunEnd({ ...shell, status: 'action', live: true })).toMatchObject({
    status: 'trace',
    live: false,
  });
  const done = { ...shell, status: 'result' } as const;
  expect(settleRowAtRunEnd(done)).toBe(done);
});
