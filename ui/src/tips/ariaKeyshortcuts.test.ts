import { expect, test } from 'vitest';
import { ariaKeyshortcuts } from './ariaKeyshortcuts.ts';

test.each([
  ['⌘K', 'Meta+K'],
  ['Ctrl+Maj+Échap', 'Control+Shift+Escape'],
  ['⌘⇧P Ctrl+Shift+P', 'Shift+Meta+P Control+Shift+P'],
  ['Command+Option+→', 'Alt+Meta+ArrowRight'],
  ['Ctrl+Control+a', 'Control+A'],
  ['a', 'A'],
  ['F2', 'F2'],
  ['⇧', 'Shift'],
  ['⇧⌫', 'Shift+Backspace'],
  ['', undefined],
  ['  ', undefined],
  [undefined, undefined],
])('"%s" is announced as %s', (written, announced) => {
  expect(ariaKeyshortcuts(written)).toBe(announced);
});
