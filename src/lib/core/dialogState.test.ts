import { expect, test } from 'vitest';
import { createPickerOpenState } from './dialogState.svelte.ts';
import { providedList, registerProvider } from './providedList.ts';

test('a picker knows what it chooses for while it is open', () => {
  const picker = createPickerOpenState<string, number, string>();
  expect([picker.isOpen(), picker.target, picker.items, picker.hint]).toEqual([
    false,
    null,
    [],
    null,
  ]);
  picker.open('folder', [1, 2]);
  expect([picker.isOpen(), picker.target, picker.items, picker.hint]).toEqual([
    true,
    'folder',
    [1, 2],
    null,
  ]);
  picker.close();
  expect([picker.isOpen(), picker.target, picker.items]).toEqual([false, null, []]);
});

test('a provider that was replaced cannot take the newer one away', () => {
  const withdraw = registerProvider(() => ['old']);
  const withdrawNew = registerProvider(() => ['new']);
  withdraw();
  expect(providedList()).toEqual(['new']);
  withdrawNew();
  expect(providedList()).toEqual([]);
});
