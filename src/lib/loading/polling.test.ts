import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setTells } from '#lib/bridge/live/hub.ts';
import { pollUnlessLive, pollWhileVisible, runWhenVisible } from './polling.ts';

class Page extends EventTarget {
  hidden: boolean;
  constructor(hidden: boolean) {
    super();
    this.hidden = hidden;
  }
  show(visible: boolean) {
    this.hidden = !visible;
    this.dispatchEvent(new Event('visibilitychange'));
  }
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('polling rests while nobody looks, and catches up once when they come back', () => {
  const page = new Page(true);
  const run = vi.fn();
  const stop = pollWhileVisible(run, 1000, { document: page });
  vi.advanceTimersByTime(5000);
  expect(run).toHaveBeenCalledTimes(0);

  page.show(true);
  expect(run).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(2000);
  expect(run).toHaveBeenCalledTimes(3);

  page.show(false);
  page.show(false);
  vi.advanceTimersByTime(5000);
  page.show(true);
  page.show(true);
  expect(run).toHaveBeenCalledTimes(4);

  stop();
  page.show(false);
  page.show(true);
  vi.advanceTimersByTime(5000);
  expect(run).toHaveBeenCalledTimes(4);
});

test('what the live stream tells is not polled', () => {
  const run = vi.fn();
  const stop = pollUnlessLive('thread.run', run, 1000, { document: new Page(false) });
  vi.advanceTimersByTime(1000);
  setTells(['thread.run']);
  vi.advanceTimersByTime(3000);
  expect(run).toHaveBeenCalledTimes(1);
  setTells([]);
  vi.advanceTimersByTime(1000);
  expect(run).toHaveBeenCalledTimes(2);
  stop();
});

test('what waits for the person runs once, unless it is called off', () => {
  const page = new Page(true);
  const run = vi.fn();
  const calledOff = vi.fn();
  runWhenVisible(run, { document: page });
  runWhenVisible(calledOff, { document: page })();
  expect(run).not.toHaveBeenCalled();
  page.show(true);
  page.show(true);
  expect(run).toHaveBeenCalledTimes(1);
  expect(calledOff).not.toHaveBeenCalled();
});
