import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { expect, it } from 'vitest';
import { eventTextOf, planNodeTitle, stepStatusLabel } from './chainWords.ts';
import { feedWording } from '../feedWording.ts';
import { roleLabel } from './roleLabel.ts';
import { subStepDetail, subStepLabel } from './skills.ts';

await speak('en');
const t: Translate = (key, ...params) => textIn('en', key, ...params);

it('finds words for what services call by code', () => {
  const subStep = { id: 'find_sources', status: 'done', done: 2, total: 3 };
  expect([
    stepStatusLabel('in_progress', t),
    stepStatusLabel('simmering', t),
    planNodeTitle('node_3', 'research', t),
    planNodeTitle('Read the tables', 'research', t),
    roleLabel('deep-researcher', t),
    roleLabel('tide_watcher', t),
    subStepLabel(subStep),
    subStepDetail(subStep),
    eventTextOf('<!-- DOVRANE:FILE_INVENTORY -->\n**Two**  files'),
  ]).toEqual([
    'in progress',
    'simmering',
    'In-depth research',
    'Read the tables',
    'Research agent',
    'Tide watcher',
    'Find sources',
    '2 / 3',
    'Two files',
  ]);
});

it('says what the feed asks for', () => {
  const { callSentence, eventSentence, stepTitle } = feedWording(t, 'en', () => 'UTC');
  expect(callSentence('web_search', { query: 'tides' })).toBe('Searched the web · “tides”');
  expect(callSentence('read_file', undefined)).toBe('Read the file');
  expect(eventSentence('workspace.snapshot_conflict', {})).toBe(
    'The files changed elsewhere and weren’t saved',
  );
  expect(eventSentence('run.canceled', { note: 'Enough' })).toBe(
    'Stopped by the agent that started it · Enough',
  );
  const full = { kind: 'storage_full', heldBytes: 2e6 };
  expect(eventSentence('notification.info', full)).toContain('2\u00A0MB will be kept');
  const step = { kind: 'flow', id: 's', timestamp: 0, category: 'action', text: '' } as const;
  expect(stepTitle({ ...step, titleKind: 'planning', live: true })).toBe('Making a plan');
  expect(stepTitle(step)).toBeNull();
});
