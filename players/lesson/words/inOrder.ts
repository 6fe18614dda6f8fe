import { en, type PlayerDictionary } from './en.ts';

// A dictionary as its texts alone, a line each, in the order of the English ones: 28 tables with their keys would weigh twice as much.

type Key = keyof PlayerDictionary;

/** In English everywhere but in French. */
const ENGLISH: ReadonlySet<string> = new Set<Key>([
  'summaryStart',
  'quizStart',
  'quizFinish',
  'cardKnown',
  'cardReview',
]);

/** What is told to screen readers and asked before a narration; most languages have it in English. */
const ANNOUNCEMENTS: ReadonlySet<string> = new Set<Key>([
  'a11yTimerWarning',
  'a11yTimerExpired',
  'a11yNavModeScroll',
  'a11yNavModeButtons',
  'narrationConsentLabel',
  'narrationConsentBody',
  'narrationConsentAccept',
  'narrationConsentDecline',
  'a11yItemPickedUp',
  'a11yItemMoved',
  'a11yDragCancelled',
  'a11yItemDropped',
]);

const KEYS = Object.keys(en).filter((key) => !ENGLISH.has(key));
const MOST = KEYS.filter((key) => !ANNOUNCEMENTS.has(key));

export const inOrder = (lines: string): PlayerDictionary => read(lines, MOST);
export const withAnnouncements = (lines: string): PlayerDictionary => read(lines, KEYS);

function read(lines: string, keys: readonly string[]): PlayerDictionary {
  const texts = lines.slice(1, -1).split('\n');
  return { ...en, ...Object.fromEntries(keys.map((key, at) => [key, texts[at] ?? ''])) };
}
