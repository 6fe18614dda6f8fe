import { expect, test } from 'vitest';
import { StoredForm } from './storedForm.svelte.ts';

test('keeps what the person is changing, and says what another device stored for it', () => {
  const form = new StoredForm({ model: 'flash', agents: 4, language: 'fr' });
  form.draft.model = 'max';
  form.follow({ model: 'nano', agents: 6, language: 'fr' });
  expect(form.draft).toEqual({ model: 'max', agents: 6, language: 'fr' });
  expect(form.elsewhere).toEqual({ model: 'nano' });
  expect([form.changed, form.changes()]).toEqual([1, { model: 'max' }]);

  form.follow({ model: 'max', agents: 6, language: 'fr' });
  expect([form.dirty, form.elsewhere]).toEqual([false, {}]);
});

test('gives up changes for what is stored', () => {
  const form = new StoredForm({ model: 'flash' });
  form.draft.model = 'max';
  form.follow({ model: 'nano' });
  form.revert();
  expect([form.draft.model, form.dirty, form.elsewhere]).toEqual(['nano', false, {}]);
  form.draft.model = 'max';
  form.draft.model = 'nano';
  expect(form.dirty).toBe(false);
});
