import { beforeEach, expect, test, vi } from 'vitest';
import { suspendStore as store } from './suspendStore.svelte.ts';

function courseWith(lessonState: unknown) {
  const written: unknown[] = [];
  const host = {
    connected: true,
    state: { lessonState },
    setLocation: () => {},
    setProgress: () => {},
    score: () => {},
    completed: () => {},
    answer: () => {},
    commit: () => written.push('commit'),
    suspend: (data: unknown) => (written.push(data), host),
  };
  return { host, written };
}

beforeEach(() => localStorage.clear());

test('what the platform keeps wins, unless it keeps nothing', () => {
  localStorage.setItem(
    'dovrane.suspend.rivers',
    JSON.stringify({ visitedSections: [0, 'x', 2], currentSection: '3', media: null, more: 1 }),
  );
  const own = { v: 1, visitedSections: [0, 2], currentSection: 0 };
  expect(
    store.hydrate(courseWith({ visitedSections: [1], currentSection: 1 }).host, 'rivers'),
  ).toEqual({ v: 1, visitedSections: [1], currentSection: 1 });
  expect(store.hydrate(courseWith({ score: 3 }).host, 'rivers')).toEqual(own);
  expect(store.hydrate(null, 'rivers')).toEqual(own);
  expect(store.hydrate(null, 'lakes').visitedSections).toEqual([]);
});

test('a burst of changes is written once, to both places', () => {
  vi.useFakeTimers();
  const { host, written } = courseWith(undefined);
  store.hydrate(host, 'rivers');
  store.visitSection(0);
  store.visitSection(3);
  store.setScroll(3, 240.6);
  store.setMedia('0-2-video', 12.3456);
  vi.runAllTimers();
  const state = {
    v: 1,
    visitedSections: [0, 3],
    currentSection: 3,
    scroll: { 3: 241 },
    media: { '0-2-video': 12.35 },
  };
  expect(written).toEqual([state, 'commit']);
  expect(JSON.parse(localStorage.getItem('dovrane.suspend.rivers') ?? '')).toEqual(state);
  store.visitSection(3);
  vi.runAllTimers();
  expect(written).toHaveLength(2);
  vi.useRealTimers();
});
