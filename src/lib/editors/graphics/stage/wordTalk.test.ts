import { newTable } from '@dovrane/engines/graphics/tables/cells.ts';
import { writable } from 'svelte/store';
import { expect, it, vi } from 'vitest';
import { commentsOutbox } from '#lib/collab/commentsOutbox.ts';
import { createCommentsStore } from '#lib/collab/commentsStore.ts';
import { BoardState } from '../board/state/boardState.svelte.ts';
import { wordTalk } from './wordTalk.ts';

it('finds what was said about words by their mark, also before it is sent', () => {
  const kept = new Map<string, string>();
  const storage = {
    length: 0,
    key: () => null,
    clear: () => kept.clear(),
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
    removeItem: (key: string) => void kept.delete(key),
  };
  const store = createCommentsStore({
    target: { kind: 'artifact', id: 'a' },
    fetch: () => Promise.reject(new TypeError('no network')),
    outbox: commentsOutbox(storage),
    initial: { comments: [], canComment: true },
  });
  const shapes = [
    newTable('on', { x: 10, y: 10 }, 1, 1),
    newTable('beside', { x: 900, y: 900 }, 1, 1),
  ];
  const boards = [{ id: 'board', name: '', x: 0, y: 0, w: 400, h: 400 }];
  const [focus, open] = [writable<string | null>(null), vi.fn()];
  const talk = wordTalk(new BoardState({ shapes, guides: [], boards }), { store, focus }, open);

  expect([talk.canAdd('on'), talk.canAdd('beside'), talk.canAdd('gone')]).toEqual([
    true,
    false,
    false,
  ]);
  const mark = talk.add('on', 'Who?') ?? '';
  expect([talk.has(mark), talk.has('other')]).toEqual([true, false]);
  expect(store.state.pending).toMatchObject([
    { create: { clientId: mark, anchor: { boardId: 'board', target: { shapeId: 'on' } } } },
  ]);
});
