import type { TrackItem } from '@dovrane/engines/goals/records.ts';
import { beforeEach, expect, test, vi } from 'vitest';
import { HowListEdit } from './howListEdit.svelte.ts';

const item = (id: string, how?: string): TrackItem => ({
  id,
  label: id,
  planned: how ? { how } : {},
  position: 0,
});
const items = [item('a', 'Slowly'), item('b'), item('c', 'Aloud')];

const writeHow = vi.fn<(id: string, planned: TrackItem['planned']) => Promise<TrackItem | null>>();
const writeFocus = vi.fn<(focus: string) => Promise<boolean>>();
const onSaved = vi.fn();
let edit: HowListEdit;

beforeEach(() => {
  vi.resetAllMocks();
  writeHow.mockImplementation(async (id, { how = '' }) => item(id, how));
  writeFocus.mockResolvedValue(true);
  edit = new HowListEdit({ writeHow, writeFocus, onSaved });
  edit.open(items, null);
});

test('what was not changed is not sent', async () => {
  edit.drafts['a'] = ' Slowly ';
  await edit.save(items);
  expect([writeHow.mock.calls, writeFocus.mock.calls, edit.editing]).toEqual([[], [], false]);
});

test('what failed stays open, and only that is sent again', async () => {
  Object.assign(edit.drafts, { a: '', b: 'Twice', focus: 'Hills' });
  writeHow.mockImplementation(async (id) => {
    if (id === 'b') throw new Error('The line is down.');
    return item(id);
  });
  await edit.save(items);
  expect(writeHow.mock.calls).toEqual([
    ['a', { how: '' }],
    ['b', { how: 'Twice' }],
  ]);
  expect(onSaved).toHaveBeenCalledExactlyOnceWith([item('a')]);
  expect([edit.editing, edit.busy, edit.failed]).toEqual([true, false, ['b']]);

  writeHow.mockClear();
  writeHow.mockResolvedValue(item('b', 'Twice'));
  await edit.save([item('a'), ...items.slice(1)]);
  expect(writeHow.mock.calls).toEqual([['b', { how: 'Twice' }]]);
  expect(writeFocus).toHaveBeenCalledExactlyOnceWith('Hills');
  expect(edit.editing).toBe(false);
});

test('a list that is being saved can’t be cancelled; one that was opened anew keeps what is typed', async () => {
  const { promise, resolve } = Promise.withResolvers<TrackItem>();
  writeHow.mockReturnValue(promise);
  edit.drafts['b'] = 'Twice';
  const saved = edit.save(items);
  edit.cancel();
  expect(edit.editing).toBe(true);
  edit.open(items);
  edit.drafts['c'] = 'Softly';
  resolve(item('b', 'Twice'));
  await saved;
  expect(onSaved).toHaveBeenCalledOnce();
  expect([edit.editing, edit.drafts['c']]).toEqual([true, 'Softly']);
});
