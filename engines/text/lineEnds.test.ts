import { expect, it } from 'vitest';
import { endsByRules, markPlainEnds } from './lineEnds.ts';

it('finds the ends of plain lines as the common rules do', () => {
  let chance = 7;
  const below = (most: number) => (chance = (chance * 16_807) % 2_147_483_647) % most;
  const sign = () => String.fromCharCode(below(3) === 0 ? 0x20 : 0x20 + below(95));
  for (let turn = 0; turn < 20_000; turn += 1) {
    const text = Array.from({ length: 1 + below(8) }, sign).join('');
    const ends = new Uint8Array(text.length + 1);
    markPlainEnds(text, ends);
    const found = [...ends.keys()].filter((place) => ends[place]);
    expect(found, JSON.stringify(text)).toEqual(endsByRules(text));
  }
});
