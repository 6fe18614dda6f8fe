import { FLOW_BLOCKS, type FlowKind } from '@dovrane/engines/lessons/flow/blocks.ts';
import { BLOCK_PANELS } from '@dovrane/engines/lessons/panel/blockPanels.ts';
import { expect, test } from 'vitest';
import french from './texts/fr.ts';

test('all that can be chosen for blocks has a name, and nothing has one that cannot', () => {
  const { variants, ...words } = french.blockPanel;
  const looks = Object.entries(FLOW_BLOCKS).flatMap(
    ([type, { variants: own }]: [string, FlowKind]) => (own ? [[type, own.toSorted()]] : []),
  );
  const named = Object.entries(variants).map(([type, own]) => [type, Object.keys(own).toSorted()]);
  expect(Object.fromEntries(named)).toEqual(Object.fromEntries(looks));

  const asked = Object.values(BLOCK_PANELS)
    .flat()
    .flatMap((field) => [
      field.label,
      field.hint ?? [],
      field.input === 'choice' ? field.choices.map(({ label }) => label) : [],
    ])
    .flat();
  const known = Object.keys(words).filter((word) => word.startsWith('pnl'));
  expect(known.toSorted()).toEqual([...new Set(asked)].toSorted());
});
