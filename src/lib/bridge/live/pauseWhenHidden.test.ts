/*
 * Drives `pauseWhenHidden` with a fake page, a fake device and fake timers. `guard` installs it on
 * a reader that only notes its calls in `acts`, while `show` and `connect` change the state first
 * and then send the event, since the handlers read the state and not the event.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { pauseWhenHidden } from './pauseWhenHidden.ts';

const MINUTE = 60_000;

class Page extends EventTarget {
  hidden = false;
}

let page: Page;
let device: EventTarget;
let acts: string[];
let remove: () => void;

function guard(hiddenPauseMs?: number) {
  const note = (act: string) => () => acts.push(act);
  const reader = { pause: note('pause'), resume: note('resume'), nudge: note('nudge') };
  remove = pauseWhenHidden(reader, hiddenPauseMs);
}

function show(visible: boolean) {
  page.hidden = !visible;
  page.dispatchEvent(new Event('visibilitychange'));
}

function connect(online: boolean) {
  vi.stubGlobal('navigator', { onLine: online });
  device.dispatchEvent(new Event(online ? 'online' : 'offline'));
}

beforeEach(() => {
  vi.useFakeTimers();
  page = new Page();
  device = new EventTarget();
  acts = [];
  vi.stubGlobal('document', page);
  vi.stubGlobal('window', device);
  vi.stubGlobal('navigator', { onLine: true });
});
// The remover looks up `document` and `window` by name, so it has to run before the stubs are
// taken away.
afterEach(() => {
  remove();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

// Four minutes stay below the limit of five, so nothing pauses, yet showing the page still resumes
// and nudges. The ten minutes afterwards prove that no timer was left running.
it.each([
  [4, ['resume', 'nudge']],
  [6, ['pause', 'resume', 'nudge']],
])('a page that was hidden for %i minutes did %j', (minutes, expected) => {
  guard(5 * MINUTE);
  show(false);
  vi.advanceTimersByTime(minutes * MINUTE);
  show(true);
  vi.advanceTimersByTime(10 * MINUTE);
  expect(acts).toEqual(expected);
});

it('pauses while the device is offline, and waits for the person when the page is hidden', () => {
  guard(5 * MINUTE);
  connect(false);
  show(false);
  show(true); // still offline
  expect(acts).toEqual(['pause']);
  show(false);
  // Being online again is not enough here: the page is hidden and has a hidden pause, so the
  // reader waits until it is shown.
  connect(true);
  expect(acts).toEqual(['pause']);
  show(true);
  expect(acts).toEqual(['pause', 'resume', 'nudge']);
});

it('keeps a stream without a hidden pause going in the background', () => {
  guard();
  show(false);
  vi.advanceTimersByTime(60 * MINUTE);
  connect(false);
  connect(true);
  expect(acts).toEqual(['pause', 'resume', 'nudge']);
});

it('begins paused on a device that is offline, and hears nothing once removed', () => {
  vi.stubGlobal('navigator', { onLine: false });
  page.hidden = true;
  // Offline pauses at once, and the hidden page also starts the timer; a second `pause` would show
  // that removing left it running.
  guard(5 * MINUTE);
  remove();
  connect(true);
  show(true);
  vi.advanceTimersByTime(10 * MINUTE);
  expect(acts).toEqual(['pause']);
});
