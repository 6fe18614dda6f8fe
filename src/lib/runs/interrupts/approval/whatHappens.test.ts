import { beforeAll, describe, expect, it, test } from 'vitest';
import { readInterruptPayload, type InterruptPayloadOf } from '#lib/bridge/interrupts/payloads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { m365FileFacts } from '../consequences/m365File.ts';
import type { Reader } from '../consequences/sentences.ts';
import { ruleOfferFor } from './ruleOffer.ts';
import { headline, travelLine, whatHappens } from './whatHappens.ts';

beforeAll(() => speak('en'));
// Numbers and their units are kept together by spaces that nobody can tell apart here.
const t: Translate = (key, ...params) => textIn('en', key, ...params).replace(/\s/g, ' ');
const reader: Reader = { t, locale: 'en', zone: 'Asia/Tokyo', standing: 'launcher' };

function approval(members: object): InterruptPayloadOf<'action_approval'> {
  const payload = readInterruptPayload({ type: 'action_approval', toolName: 'edit', ...members });
  if (payload?.type !== 'action_approval') throw new Error('No approval');
  return payload;
}

const OWN = { driveName: null, path: 'Courses' };
const TEAM = { driveName: 'Team', path: '' };
const FILE = { name: 'Plan.docx', kind: 'doc', place: OWN, sizeBytes: 2000 };
const FOLDER = { name: 'Old', kind: 'folder', place: TEAM, sizeBytes: 2000, directCount: 1 };
const BO = { kind: 'person', address: 'bo@a.example', displayName: 'Bo', role: 'read' };
const EVENT = {
  kind: 'event_delete',
  title: 'Trip',
  start: '2027-03-06',
  allDay: true,
  tz: 'Pacific/Auckland',
  calendar: null,
  outlook: false,
  attendees: 1,
};

const ORDERED =
  'The agent has read files or pages, and this order may come from one of them. Only approve it if you want it yourself.';

test.each<[object, string, string[], string[]?]>([
  [
    { kind: 'm365_delete', item: FOLDER, sharedWithOthers: true },
    'Delete the folder “Old”',
    ['“Team”', 'one item (2 kB)', 'recycle bin', 'lose access'],
  ],
  [{ kind: 'm365_move', item: FILE, to: TEAM }, 'Move “Plan.docx”', ['Courses', '2 kB', '“Team”']],
  [
    {
      kind: 'm365_share_invite',
      item: FILE,
      recipients: [{ address: 'cleo@b.example', external: true }],
      role: 'write',
      outsideOrganization: true,
    },
    'Share “Plan.docx”',
    ['Courses', '2 kB', 'read and change it afterwards: cleo@b.example', 'No invitation'],
    ['Someone outside the organisation gets access'],
  ],
  [
    { kind: 'm365_share_role', item: FILE, target: BO, role: 'write' },
    'Change access to “Plan.docx”: Bo (bo@a.example)',
    ['Courses', '2 kB', 'Whoever could only read it can now change it too'],
  ],
  [
    { kind: 'm365_share_role', item: FILE, target: BO, role: 'read' },
    'Change access to “Plan.docx”: Bo (bo@a.example)',
    ['Courses', '2 kB', 'allows reading only'],
  ],
  [
    { kind: 'm365_share_role', item: FILE, target: { ...BO, role: 'owner' }, role: 'write' },
    'Change access to “Plan.docx”: Bo (bo@a.example)',
    ['Courses', '2 kB', 'allows reading and changing'],
  ],
  [
    { kind: 'm365_share_remove', item: FILE, target: { kind: 'link', scope: 'users' } },
    'Remove access to “Plan.docx”: the link for certain people',
    ['Courses', '2 kB', 'The link stops working'],
  ],
  [
    EVENT,
    'Delete the event “Trip”',
    ['Saturday, 6 March 2027, all day', 'your agenda', '1 guest is', 'undone'],
  ],
  [
    { ...EVENT, start: '2027-03-06T09:30', allDay: false, attendees: 0 },
    'Delete the event “Trip”',
    ['6 March 2027 at 09:30', 'your agenda', 'Nobody is told', 'undone'],
  ],
  [
    {
      kind: 'calendar_delete',
      name: 'Races',
      hue: '#AABBCC',
      source: 'outlook',
      outlook: true,
      eventCount: 2,
      keptCount: 1,
    },
    'Delete the calendar “Races”',
    [
      'Outlook calendar',
      '3 events',
      '2 events with it',
      '1 event stays',
      'from Outlook too',
      'undone',
    ],
  ],
  [
    { kind: 'loss', things: [{ name: 'a.md', how: 'delete' }] },
    'Delete “a.md”',
    ['30 days'],
    [ORDERED],
  ],
  [
    {
      kind: 'loss',
      things: [
        { name: 'a.md', how: 'overwrite' },
        { name: 'b.md', how: 'overwrite' },
      ],
    },
    'Delete or overwrite 2 files',
    ['Overwrite “a.md”', 'Overwrite “b.md”'],
    [ORDERED],
  ],
  [
    { kind: 'intrusion', name: 'Budget', owner: 'Ben' },
    'Change “Budget”',
    ['Ben', 'whole conversation'],
    [ORDERED],
  ],
])('%j means “%s”', (attachments, title, lines, emphasis = []) => {
  const shown = whatHappens(approval({ attachments }), reader);
  expect(shown).toMatchObject({ title, facts: [], emphasis });
  expect(shown.lines).toEqual(lines.map((line) => expect.stringContaining(line)));
});

test('who did not launch the run learns no addresses', () => {
  const attachments = { kind: 'm365_share_role', item: FILE, target: BO, role: 'write' };
  const shown = whatHappens(approval({ attachments }), { ...reader, standing: 'other' });
  expect(JSON.stringify(shown)).not.toContain('bo@a.example');
});

describe('a call without known consequences', () => {
  it('is told in the words of the run, with the values that matter', () => {
    const actionDescription = 'Counts words.\nChanges nothing. [attachments: 2]';
    expect(
      whatHappens(approval({ actionDescription, toolParams: { path: 'a.md' } }), reader),
    ).toEqual({
      title: 'Edit file · a.md',
      lines: ['Counts words.', 'Changes nothing. [attachments: 2]'],
      facts: [{ term: 'File', detail: 'a.md' }],
      emphasis: [],
    });
  });

  it('warns of what the agent could not read, and describes nothing', () => {
    const attachments = { kind: 'event_unreadable', reason: 'Outlook is away.' };
    const shown = whatHappens(approval({ actionDescription: 'Deletes.', attachments }), reader);
    expect(shown.lines).toEqual([]);
    expect(shown.emphasis).toEqual([expect.stringContaining('Outlook is away.')]);
  });

  it.each<[string, object, string]>([
    ['a host', { toolName: 'network_access', toolParams: { host: 'a.example' } }, 'with a.example'],
    [
      'files for a page',
      { toolName: 'browser_upload', toolParams: { host: 'a.example', files: [{ name: 'a' }, {}] } },
      'a.example will receive these files: a, .',
    ],
  ])('names %s', (_, members, line) => {
    expect(whatHappens(approval(members), reader).lines).toEqual([expect.stringContaining(line)]);
  });

  it('says which secrets may go to a host', () => {
    const toolParams = { host: 'a.example', secrets: ['TIDE_KEY', 'PORT'] };
    const { lines } = whatHappens(approval({ toolName: 'network_access', toolParams }), reader);
    expect(lines.at(-1)).toContain('TIDE_KEY, PORT');
  });

  it.each<[object | undefined, string[]]>([
    [undefined, ['The agent couldn’t read this draft.']],
    [{ missing: true }, ['This draft no longer exists.']],
    [{ subject: 'Hello', folder: 'Drafts' }, ['Hello', 'Drafts']],
    [{ subject: '', date: '2027-03-06T20:30:00Z' }, ['7 Mar 2027, 05:30']],
  ])('shows the draft that goes: %j', (draftToRemove, details) => {
    const { facts } = whatHappens(
      approval({ toolName: 'mail_draft_delete', draftToRemove }),
      reader,
    );
    expect(facts.map(({ detail }) => detail.replace(/\s/g, ' '))).toEqual(details);
  });
});

test.each<[object, string]>([
  [{ command: 'x'.repeat(60) }, `Run command · ${'x'.repeat(60)}`],
  [{ command: `${'x'.repeat(60)}y` }, `Run command · …${'x'.repeat(57)}y`],
  [{ path: 3, command: 'ls' }, 'Run command'],
  [{ to: ['a@b.c', { address: 'd@e.f' }] }, 'Run command · a@b.c, d@e.f'],
])('%j is headed %s', (params, text) => {
  expect(headline('bash', { ...params }, t)).toBe(text);
});

test('a tool of a connected server is named with it', () => {
  expect(headline('harbour__high_water', { path: 'a.md' }, t)).toBe('High water (Harbour) · a.md');
});

test('documents of unknown size travel too, and a message may be too heavy to be sent', () => {
  const documents = {
    artifacts: [{ sizeBytes: null }, { sizeBytes: 5 }],
    countedBytes: 5000,
    maxTotalBytes: 25_000_000,
    sendMaxTotalBytes: 3_000_000,
  };
  expect(travelLine(documents, reader)).toMatch(/5 kB .* 25 MB .* 1 document isn’t .* 3 MB/);
});

test('a file that could not be read has a warning in the place of facts', () => {
  const { facts, notice } = m365FileFacts(
    { kind: 'm365_unreadable', reason: 'it is open.' },
    reader,
  );
  expect(facts).toEqual([]);
  expect(notice).toMatchObject({ tone: 'warn', text: expect.stringContaining('it is open.') });
});

test.each<[string, object, string[], object]>([
  ['bash', { command: 'npm test' }, [], { texts: ['bash(npm test:*)'], editable: true, names: [] }],
  ['bash', {}, ['bash(ls)'], { texts: ['bash(ls)'], editable: true, allows: true }],
  ['Skill', {}, [], { texts: ['Skill'], editable: true }],
  [
    'mail_send',
    { to: 'a@b.ch' },
    [],
    { texts: ['mail_send(to:a@b.ch)'], editable: false, names: ['a@b.ch'] },
  ],
  [
    'checkout',
    {},
    [],
    { texts: ['checkout'], editable: false, allows: false, names: ['<checkout>'] },
  ],
])('the rule offered for %s %j', (tool, params, suggested, offer) => {
  expect(ruleOfferFor(tool, { ...params }, suggested, (name) => `<${name}>`)).toMatchObject(offer);
});
