import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { beforeAll, expect, it } from 'vitest';
import { commandSummary } from './commandSummary.ts';
import { skillPhaseLabel } from './skillPhaseLabel.ts';
import { TOOL_GLYPHS, toolGlyph } from './toolGlyphs.ts';
import { toolErrorNote, toolFactsNote } from './toolNotes.ts';
import { toolLabel, toolWordOf } from './toolWords.ts';

beforeAll(() => speak('en'));
const t: Translate = (key, ...params) => textIn('en', key, ...params);

it('has words for each tool that has a sign', () => {
  expect(Object.keys(TOOL_GLYPHS).filter((tool) => !toolWordOf(tool))).toEqual([]);
  expect(toolGlyph('Bash')).toEqual({ glyph: 'terminal', family: 'commande' });
  expect(toolGlyph('constructor')).toBeUndefined();
});

it.each([
  ['Bash', 'Run command'],
  ['web_search', 'Search the web'],
  ['mcp__calendar__createEvent', 'Create event'],
  ['', 'Tool'],
])('calls %o %o', (tool, label) => {
  expect(toolLabel(tool, t)).toBe(label);
});

it.each([
  ['cd /x && FOO=1 make build', 'make build'],
  ['/usr/bin/python3 -m http.server', 'python3'],
  ['cdrecord dev=0', 'cdrecord'],
  ['curl -H ‹token redacted› https://a.b | jq .', 'curl'],
  ['TOKEN=‹x› gh pr list', 'gh pr'],
  ['‹path›/run.sh all', undefined],
  ['‹path', undefined],
  ['cd site', undefined],
  ['', undefined],
])('sums up the command %o as %o', (line, summary) => {
  expect(commandSummary(line)).toBe(summary);
});

it.each([
  [{ phase: 'reading', done: 3, total: 10, unit: 'pages' } as const, '3 / 10 pages'],
  [{ phase: 'drafting', done: 1200, unit: 'words' } as const, '1,200 words'],
  [{ phase: 'drafting', tokens: 1 } as const, '1 token'],
  [{ phase: 'searching', tokens: 0 } as const, undefined],
])('tells how far the phase %o has come', (phase, detail) => {
  expect(skillPhaseLabel(phase, 'en')?.detail).toBe(detail);
});

it('names declared phases by their key, if that has a text', () => {
  const phaseOf = (phaseKey: string) =>
    skillPhaseLabel({ phase: 'declared', phaseKey, host: 'www.example.org' }, 'en');
  expect(phaseOf('skill.phase.site.check')).toEqual({
    label: 'Trying out the site',
    host: 'example.org',
  });
  expect(phaseOf('skill.phase.site.sing')).toBeNull();
});

it.each([
  ['grep', { matches: 70, files: 1 }, '70 matches in 1 file'],
  ['grep', { matches: 0, files: 12 }, '0 matches'],
  ['ls', { files: 3, bytes: 2048 }, '3 files, 2 kB'],
  ['toolsearch', { found: ['bash', 'web_search'] }, 'Run command, Search the web'],
  ['toolsearch', { found: [] }, 'no tool found'],
  [
    'browser_capture',
    { where: 'a.org', width: 1280, fullPage: true },
    'a.org, full page, 1,280 px wide',
  ],
  ['memory_search', { total: 2 }, '2 memories'],
  ['files_copy', { m365CopyUnfollowed: {} }, 'The copy is still going on at Microsoft 365.'],
  [
    'files_list',
    { m365Refusal: { code: 'throttled', retryAfterSeconds: 30 }, total: 0 },
    'Microsoft 365 is getting too many requests. It can be tried again in 30 s. · 0 items',
  ],
  ['bash', { exitCode: 0 }, ''],
])('notes what %s reports in %o', (tool, facts, note) => {
  expect(toolFactsNote(tool, facts, 'en').replaceAll('\u00A0', ' ')).toBe(note);
});

it.each([
  ['\n\nError: no such file\n  at open (fs.js:1)', 'no such file'],
  [
    'Traceback (most recent call last):\n  File "a.py"\nValueError: bad date\n',
    'ValueError: bad date',
  ],
  ['{"error":{"code":429,"message":"Too many"}}', 'Too many'],
  ['{"code":429}', undefined],
  ['{cut off', '{cut off'],
  [' \n', undefined],
  [undefined, undefined],
])('notes the failure %o as %o', (message, note) => {
  expect(toolErrorNote(message)).toBe(note);
});
