import { expect, it } from 'vitest';
import * as v from 'valibot';
import { isStrictIsoTimestamp } from '../wire/strictTimestamp.ts';
import { agentChatBody } from './assistant.ts';
import { draftSchema, storedDraftSchema } from './drafts.ts';
import { permissionModeOf } from './turnSettings.ts';

const file = { name: 'a', mimeType: 'text/plain', size: 0 };
const files = (count: number) => Array.from({ length: count }, () => file);
const options = { calibre: null, permMode: null, effort: null };
const draft = { text: '', attachments: [file], options };

it.each([
  ['a draft', draft, true],
  ['100 files', { ...draft, attachments: files(100) }, true],
  ['101 files', { ...draft, attachments: files(101) }, false],
  ['a setting that nobody knows', { ...draft, options: { ...options, effort: 'huge' } }, false],
  ['another member', { ...draft, more: 1 }, false],
  ['another setting', { ...draft, options: { ...options, more: 1 } }, false],
])('a draft may hold %s: %j', (_, value, valid) => {
  expect(v.is(draftSchema, value)).toBe(valid);
  const updatedAt = '2030-01-01T10:00:00+02:00';
  expect(v.is(storedDraftSchema, { ...value, updatedAt })).toBe(valid);
});

it.each([
  ['2030-01-01T10:00:00+02:00', true],
  ['2030-01-01T10:00:00.123456789Z', true],
  ['2030-01-01T10:00:00.1234567890Z', false],
  ['2030-01-01T10:00Z', false],
  ['2030-01-01T10:00:00', false],
  ['2030-13-01T10:00:00Z', false],
])('%s is an exact instant: %s', (text, exact) => {
  expect(isStrictIsoTimestamp(text)).toBe(exact);
});

it('reads an unknown permission mode as the usual one', () => {
  expect([permissionModeOf('askEdits'), permissionModeOf('askEdit')]).toEqual([
    'askEdits',
    'default',
  ]);
});

it('tells the assistant what a message is about only when it is about something', () => {
  const messages = [{ role: 'user', content: 'Hello' }];
  expect(agentChatBody({ message: 'Hello', goalId: '' })).toEqual({ messages });
  expect(agentChatBody({ message: 'Hello', goalId: 'g' })).toEqual({
    messages,
    context: { goalId: 'g' },
  });
});
