import { expect, test } from 'vitest';
import { foldFrom, type Bar } from './foldFrom.ts';

const three = { widths: [100, 100, 100], keep: [false, false, false], menuWidth: 40 };
const withPrimary = {
  widths: [120, 80, 80, 80],
  keep: [true, true, false, true],
  menuWidth: 40,
  primary: 0,
  compactWidth: 44,
};

test.each<[string, Bar, number[], boolean]>([
  ['everything fits', { ...three, available: 300 }, [], false],
  ['the menu takes room too', { ...three, available: 299 }, [2], false],
  ['and can cost a second act', { ...three, available: 200 }, [1, 2], false],
  ['an act of the menu', { ...three, available: 900, inMenu: [true, false, false] }, [0], false],
  ['its menu counts', { ...three, available: 230, inMenu: [true, false, false] }, [0, 2], false],
  ['unkept acts go first', { ...withPrimary, available: 320 }, [2], false],
  ['then the primary shrinks', { ...withPrimary, available: 260 }, [2], true],
  ['then kept acts go', { ...withPrimary, available: 200 }, [2, 3], true],
  ['the primary stays', { ...withPrimary, available: 0, inMenu: [true] }, [1, 2, 3], true],
  ['unkept acts go together', { ...three, available: 299, together: true }, [0, 1, 2], false],
  ['what is pinned stays', { ...withPrimary, available: 0, pinned: [false, true] }, [2, 3], true],
  ['no acts', { available: 0, widths: [], keep: [], menuWidth: 40 }, [], false],
])('%s', (_, bar, folded, compactPrimary) => {
  expect(foldFrom(bar)).toEqual({ folded, compactPrimary });
});
