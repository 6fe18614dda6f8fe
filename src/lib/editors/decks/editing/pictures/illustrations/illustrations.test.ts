import { expect, test } from 'vitest';
import { ILLUSTRATION_THEMES } from './illustrationThemes.ts';
import { SUBJECTS } from './subjects/all.ts';
import { writeIllustration } from './writeIllustration.ts';

const subjects = Object.entries(SUBJECTS);

test.each(ILLUSTRATION_THEMES)('every subject is drawn for %s in its own way', (theme) => {
  const drawings = subjects.map(([, { drawing }]) => writeIllustration(drawing, theme));
  expect(new Set(drawings).size).toBe(48);
  for (const [at, drawing] of drawings.entries()) {
    expect(drawing, subjects[at]?.[0]).not.toMatch(/undefined|NaN|Infinity/);
  }
});
