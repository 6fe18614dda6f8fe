import { openCmi5 } from '../course/cmi5/openCmi5.ts';
import { tellLostConnection } from '../course/lostConnection.ts';
import { OpenedCourse } from '../course/openedCourse.ts';
import type { Platform } from '../course/platform.ts';
import { openScorm } from '../course/scorm/openScorm.ts';

// The page of a course holds this one script in place of its player, and names that:
//
//   <script src="course.js" data-format="scorm12" data-player="lesson.js"></script>
//
// `data-format` is "scorm12", "scorm2004" or "cmi5". The player starts when the platform has said how far somebody has come.

const { format, player = '' } = document.currentScript?.dataset ?? {};

async function openPlatform(): Promise<Platform | null> {
  if (format !== 'cmi5') return openScorm(window, format === 'scorm12' ? format : 'scorm2004');
  const opened = await openCmi5(() => void tellLostConnection());
  if (opened) Object.assign(window, { DovraneXapi: opened.client });
  return opened?.platform ?? null;
}

const once = (target: EventTarget, type: string) =>
  new Promise((resolve) => target.addEventListener(type, resolve, { once: true }));

async function play(): Promise<void> {
  const script = document.createElement('script');
  script.src = player;
  const begun = once(script, 'load');
  document.head.append(script);
  await begun;
  if (document.readyState !== 'complete') await once(window, 'load');
}

async function start(): Promise<void> {
  const platform = await openPlatform().catch((failure: unknown) => {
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

void start();
