import * as v from 'valibot';
import { beforeAll, expect, test } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { itemTitle } from '../pane/itemTitle.ts';
import { activityItem } from '../records.ts';
import { itemDocuments, itemTargetHref } from './activityItemReaders.ts';
import { heldByLine, itemPreview, itemStateChip, kindBadge, lastEventLine } from './presentItem.ts';

beforeAll(() => speak('en'));

/** Agents and other services write items: anything may stand in them, or be missing. */
const read = (wire: object) => v.parse(activityItem, wire);

const ada = { id: 'ada', name: 'Ada', self: true };
const noor = { id: 'noor', name: 'Noor' };
const gone = { id: 'bo', former: true };

test.each([
  ['mail_draft', { sentAt: '' }, 'Draft', 'To reread'],
  [
    'mail_draft',
    { supersededAt: '2027-01-01T00:00:00Z', inReplyTo: 'x' },
    'Answer sent',
    undefined,
  ],
  ['revision', { dueCount: 0, due: 5 }, 'Revision', undefined],
  ['team', { reason: 'nudge', due: 5 }, 'Revision', 'To revise'],
  ['rendezvous', { minutesBefore: 0, booked: false }, 'Appointment', 'In 0 min'],
  ['rendezvous', { minutesBefore: 5, booked: true }, 'Appointment', undefined],
  ['agent', { outcome: 'cancelled' }, 'Agent', 'Cancelled'],
  ['platform', { status: 'resolved' }, 'Service', 'Solved'],
  ['platform', {}, 'Service', 'To check'],
  ['toString', {}, 'News', undefined],
])('a %s with %j is marked "%s" and asks: %s', (kind, payload, word, asks) => {
  const item = read({ kind, payload });
  expect([kindBadge(item, t).word, itemStateChip(item, t)?.text]).toEqual([word, asks]);
});

test.each([
  [{ reason: 'recap', campaignId: 'c', retention: 42 }, 'Recall 42 %, regularity —, 0 at risk'],
  [{ reason: 'recap' }, 'From the group'],
  [{ reason: 'revealed', liftedBy: 3 }, '— lifted your pseudonym:'],
  [{ reason: 'session', due: 1 }, 'Revision session: 1 card'],
  [{ reason: 'nudge' }, 'You are invited to revise again'],
  [{}, 'From the group'],
])('what a group says with %j: %s', (payload, line) => {
  expect(itemPreview(read({ kind: 'team', payload, summary: '**From** the group' }), t)).toBe(line);
});

test.each([
  ['watch', { impactId: 'a/b' }, '/activity/impacts/a%2Fb'],
  ['watch', { impactId: 7 }, null],
  ['watch', { impactId: 'a', href: '/goals' }, '/goals'],
  ['revision', { href: 'javascript:alert(1)' }, '/revision'],
  ['routine', { href: 'mailto:a@example.org' }, null],
  ['routine', null, null],
])('a %s with %j leads to %s', (kind, payload, href) => {
  expect(itemTargetHref(read({ kind, payload }))).toBe(href);
});

test('a list shows what a task has found in one line', () => {
  const summary = '## Due\n\n- [Tides](/revision?deck=a) – 5\n- Notes \\[old\\] – **4**\n';
  expect(itemPreview(read({ kind: 'routine', summary }), t)).toBe(
    'Due · Tides – 5 · Notes [old] – 4',
  );
});

test('the documents of an item are all there, or none is', () => {
  const documents = Array.from({ length: 21 }, (_, at) => ({
    artifactId: crypto.randomUUID(),
    title: `Week ${at}`,
    kind: 'document',
  }));
  const count = (given: unknown) => itemDocuments(read({ payload: { documents: given } })).length;
  expect(count(documents.slice(1))).toBe(20);
  expect(count(documents)).toBe(0);
  expect(count([documents[0], { ...documents[1], artifactId: 'week-1' }])).toBe(0);

  const item = (given: unknown) => read({ title: 'The week', payload: { documents: given } });
  expect(itemTitle(item(documents.slice(0, 1)), t)).toBe('Week 0');
  expect(itemTitle(item(documents.slice(0, 2)), t, { documentTitle: 'Week 0' })).toBe('The week');
  expect(itemTitle(read({ kind: 'watch', title: ' ' }), t)).toBe('Watch');
});

test.each([
  [{ owner: ada, assignee: noor, lastEventBy: ada }, 'Given to Noor', 'reassigned', 'you'],
  [
    { owner: noor, assignee: ada, lastEventBy: noor },
    'Given to you by Noor',
    'reassignedToYou',
    'person',
  ],
  [
    { owner: gone, assignee: ada, lastEventBy: gone },
    'Given to you by somebody who has left',
    'reassignedToYou',
    'former',
  ],
  [{ owner: ada, assignee: ada }, undefined, 'reassignedToYou', 'automation'],
])('whoever has %j reads: %s', (people, heldBy, event, by) => {
  const item = read({ ...people, lastEvent: 'reassigned', createdAt: '2027-01-01T00:00:00Z' });
  expect(heldByLine(item, t)).toBe(heldBy);
  expect(lastEventLine(item)).toMatchObject({
    key: `activity.event.${event}`,
    by: { kind: by },
    at: Date.parse('2027-01-01T00:00:00Z'),
  });
  expect(lastEventLine({ ...item, lastEvent: 'created' })).toBeUndefined();
});
