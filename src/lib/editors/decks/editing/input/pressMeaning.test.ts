import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { expect, it } from 'vitest';
import { pressMeaning, type Press } from './pressMeaning.ts';

const shapes: SceneShape[] = [
  { id: 2 },
  { id: 3 },
  { id: 4, locked: 1 },
  { id: 5, groups: [9] },
  { id: 6, groups: [9] },
];

const press = (more: Partial<Press>): Press => ({
  shapes,
  under: [],
  single: undefined,
  writing: undefined,
  isOnHandle: false,
  isTouch: false,
  shift: false,
  alt: false,
  ...more,
});

it.each([
  ['nothing', {}, { does: 'write', shape: undefined }],
  ['a shape', { under: [1, 0] }, { does: 'write', shape: 1 }],
  ['a handle that lies over another shape', { under: [0], isOnHandle: true }, { does: 'pull' }],
  ['a locked shape', { under: [2, 0], single: 2 }, { does: 'choose', shape: 2 }],
  [
    'the selected shape',
    { under: [1, 0], single: 1 },
    { does: 'move', shape: 1, chooses: 'nothing', below: 0 },
  ],
  [
    'text that somebody writes',
    { under: [1, 0], single: 1, writing: 1 },
    { does: 'write', shape: 1, below: 0 },
  ],
  [
    'the same with a finger',
    { under: [1], single: 1, writing: 1, isTouch: true },
    { does: 'move', shape: 1, chooses: 'nothing' },
  ],
  ['one of a group', { under: [3] }, { does: 'move', shape: 3, chooses: 'as pressed' }],
  ['it with Alt', { under: [3], alt: true }, { does: 'write', shape: 3 }],
  [
    'a stack with Alt',
    { under: [1, 0], single: 0, alt: true },
    { does: 'move', shape: 1, chooses: 'alone' },
  ],
])('knows what a press on %s means', (_, more, meaning) => {
  expect(pressMeaning(press(more))).toEqual(meaning);
});
