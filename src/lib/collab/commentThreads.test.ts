import { expect, test } from 'vitest';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type { CommentRecord } from '#lib/bridge/wire/comments.ts';
import type { AnchorResolver } from './anchorResolver.ts';
import { commentPinsOf } from './commentPins.ts';
import type { OutboxEntry } from './commentsOutbox.ts';
import { commentThreadsOf } from './commentThreads.ts';

const area = (x: number): CommentAnchor => ({
  type: 'board',
  boardId: 'garden',
  target: { type: 'region', x, y: 50, w: 100, h: 20 },
});

function comment(id: string, more: Partial<CommentRecord> = {}): CommentRecord {
  return {
    id,
    clientId: null,
    parentId: null,
    author: { id: 'ada', name: 'Ada' },
    fileAuthor: null,
    body: id,
    mentions: [],
    anchor: null,
    status: 'open',
    resolvedBy: null,
    resolvedAt: null,
    createdAt: '2027-01-01T10:00:00Z',
    updatedAt: null,
    canDelete: true,
    ...more,
  };
}

function unsent(clientId: string, more: Partial<OutboxEntry['create']> = {}): OutboxEntry {
  const create = { clientId, body: clientId, mentions: [], anchor: null, ...more };
  return { artifactId: 'table', create, writtenAt: '2027-01-01T11:00:00Z' };
}

const refused = { status: 403, reason: null };

test('threads come oldest first, with their answers, and then what is not sent yet', () => {
  const threads = commentThreadsOf(
    [
      comment('late', { createdAt: '2027-01-02T10:00:00Z', status: 'resolved' }),
      comment('answer', { parentId: 'early', createdAt: '2027-01-01T10:05:00Z' }),
      comment('early', { fileAuthor: 'A file', clientId: 'sent' }),
      comment('lost answer', { parentId: 'gone' }),
      comment('answer to an answer', { parentId: 'answer' }),
    ],
    [
      unsent('sent'),
      { ...unsent('refused'), refused },
      { ...unsent('waiting answer', { parentId: 'early' }), refused },
      unsent('answer to nothing', { parentId: 'gone' }),
    ],
    'Bo',
  );
  expect(
    threads.map(({ id, author, resolved, pending, replies }) => [
      id,
      author,
      resolved,
      pending,
      replies.map((reply) => `${reply.id} by ${reply.author}`),
    ]),
  ).toEqual([
    ['early', 'A file', false, false, ['answer by Ada', 'waiting answer by Bo']],
    ['late', 'Ada', true, false, []],
    ['refused', 'Bo', false, true, []],
  ]);
  expect(threads.map((thread) => thread.refused)).toEqual([undefined, undefined, refused]);
});

test('a thread that was chosen stays so when the service takes it', () => {
  const [written] = commentThreadsOf([], [unsent('mine')]);
  const [taken] = commentThreadsOf([comment('id', { clientId: 'mine' })], []);
  expect(taken?.key).toBe(written?.key);
});

test('pins are numbered by their threads, and stay within the layer', () => {
  const anchors: AnchorResolver = {
    resolve: (anchor) =>
      anchor === gone
        ? { orphan: true }
        : { rect: { x: 0, y: 0, width: 0, height: 0 }, visible: true },
    reveal: () => {},
  };
  const gone = area(0);
  const hidden = area(1);
  const comments = [
    comment('about nothing'),
    comment('gone', { anchor: gone }),
    comment('hidden', { anchor: hidden }),
    comment('inside', { anchor: area(40) }),
    comment('beyond the edge', { anchor: area(350) }),
  ];
  const pending = [unsent('unsent', { anchor: area(-200) })];
  const project = (anchor: CommentAnchor) =>
    anchor.type === 'board' && anchor.target.type === 'region' && anchor !== hidden
      ? { x: anchor.target.x, y: anchor.target.x === 40 ? 50 : 2, width: 100, height: 20 }
      : undefined;
  const pins = commentPinsOf({ comments, pending }, anchors, project, 400);
  expect(pins.map(({ key, n, at }) => [key, n, at.x, at.y])).toEqual([
    ['inside', 2, 136, 32],
    ['beyond the edge', 3, 374, 4],
    ['unsent', 4, 4, 4],
  ]);
});
