import { tellLostConnection } from './lostConnection.ts';
import { OpenedCourse } from './openedCourse.ts';
import type { Platform } from './platform.ts';

/** What the page tells the script that stands there in place of its player. It is the current one only while it begins. */
export const told: Readonly<Record<string, string | undefined>> =
  document.currentScript?.dataset ?? {};

/** The player starts when the platform has said how far somebody has come. */
export async function startCourse(open: () => Promise<Platform | null>): Promise<void> {
  const platform = await open().catch((failure: unknown) => {
    console.error('[course]', failure);
    return null;
  });
  if (!platform) {
    // From a folder on a disk there is nobody to be connected with.
    if (window.parent !== window || window.opener || location.search) await tellLostConnection();
    return play();
  }
  const course = new OpenedCourse(platform);
  Object.assign(window, { DovraneCourse: course });
  const end = () => course.end();
  window.addEventListener('pagehide', end);
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'hidden') course.keepNow();
  });
  // A session can't be opened twice.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) location.reload();
  });
  await play();
  // Players tell their last answers while the page closes, and nothing may follow the end: it listens behind them.
  window.removeEventListener('pagehide', end);
  window.addEventListener('pagehide', end);
}

async function play(): Promise<void> {
  const script = document.createElement('script');
  script.src = told['player'] ?? '';
  const begun = once(script, 'load');
  document.head.append(script);
  await begun;
  if (document.readyState !== 'complete') await once(window, 'load');
}

const once = (target: EventTarget, type: string) =>
  new Promise((resolve) => target.addEventListener(type, resolve, { once: true }));
