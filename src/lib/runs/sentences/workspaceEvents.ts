import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import {
  isRecord,
  listAt,
  numberAt,
  recordAt,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';

/** The event tells how the files of a run are kept and synchronised. */
export function isWorkspaceEvent(eventType: string): boolean {
  return /^(?:workspace|sandbox)\./.test(eventType);
}

/** What happened to the files; `changed` is false when nothing did. */
export function workspaceEventSentence(
  eventType: string,
  payload: Payload,
  t: Translate,
): { text: string; changed: boolean } | null {
  const changed = (text: string) => ({ text, changed: true });
  switch (eventType) {
    case 'workspace.hydrated':
      return hydratedSentence(payload, t);
    case 'workspace.snapshot_committed':
      return changed(savedSentence(payload, t));
    case 'workspace.snapshot_conflict':
      return changed(t('runChain.workspace.notSaved'));
    case 'sandbox.files_pushed': {
      const text = pushedSentence(payload, t);
      return text === null ? null : changed(text);
    }
    case 'sandbox.watch_degraded':
      return changed(t('runChain.workspace.slower'));
    case 'sandbox.versions_capped': {
      const n = listAt(payload, 'paths').length + countAt(payload, 'morePaths');
      const cap = countAt(payload, 'cap');
      return changed(t('runChain.workspace.versionsCapped', { n, cap }));
    }
    default:
      return null;
  }
}

/** Says how long files are kept that no longer fit; it follows a sentence. Empty when none are. */
export function storageHeldSuffix(
  payload: Payload,
  t: Translate,
  locale: string,
  zone: string,
): string {
  const held = countAt(payload, 'heldBytes');
  if (held <= 0) return '';
  const size = formatBytes(held, locale);
  const until = Date.parse(textAt(payload, 'heldUntil') ?? '');
  if (Number.isNaN(until)) return ` ${t('runChain.notice.storageHeldUndated', { size })}`;
  const when = new Intl.DateTimeFormat(formatLocale(locale), {
    timeZone: zone,
    dateStyle: 'long',
    timeStyle: 'short',
  }).format(until);
  return ` ${t('runChain.notice.storageHeld', { size, when })}`;
}

/** Joins pushes of files that follow each other into one; each file counts once. */
export function mergeFilesPushed(events: readonly RunEvent[]): RunEvent[] {
  const stretches: RunEvent[][] = [];
  for (const event of events) {
    const last = stretches.at(-1);
    if (isPush(event) && last?.every(isPush)) last.push(event);
    else stretches.push([event]);
  }
  return stretches.flatMap((stretch) => {
    const [first] = stretch;
    return first && isPush(first) ? { ...first, payload: joinedPush(stretch) } : stretch;
  });
}

function isPush({ eventType }: RunEvent): boolean {
  return eventType === 'sandbox.files_pushed';
}

function joinedPush(pushes: readonly RunEvent[]): Record<string, unknown> {
  const files = new Map<string, unknown>();
  const skipped = { tooLarge: 0, ignored: 0 };
  for (const payload of pushes.map(storedPayloadOf)) {
    for (const file of listAt(payload, 'files').filter(isRecord)) {
      const path = file['relPath'];
      if (typeof path === 'string') files.set(path, file);
    }
    const left = recordAt(payload, 'skipped');
    skipped.tooLarge += countAt(left, 'tooLarge');
    skipped.ignored += countAt(left, 'ignored');
  }
  return { files: [...files.values()], skipped };
}

/** Older events call it `data`, and some were stored as text. */
function storedPayloadOf(event: RunEvent & { data?: unknown }): Payload {
  const stored: unknown = event.payload ?? event.data;
  const payload = typeof stored === 'string' ? jsonIn(stored) : stored;
  return isRecord(payload) ? payload : {};
}

function hydratedSentence(payload: Payload, t: Translate) {
  const n = countAt(payload, 'fetched') + countAt(payload, 'inboundApplied');
  const removed = countAt(payload, 'deleted');
  if (n > 0 && removed > 0) {
    return { text: t('runChain.workspace.restoredAndRemoved', { n, removed }), changed: true };
  }
  if (n > 0) return { text: t('runChain.workspace.restored', { n }), changed: true };
  if (removed > 0) return { text: t('runChain.workspace.removed', { removed }), changed: true };
  return { text: t('runChain.workspace.upToDate'), changed: false };
}

/** Of a file with several names, the workspace keeps the first; the payload counts the others. */
function savedSentence(payload: Payload, t: Translate): string {
  const secondNames = recordAt(payload, 'secondNames');
  const n = countAt(secondNames, 'count');
  const kept = countAt(secondNames, 'notKeptCount');
  if (n === 0) return t('runChain.workspace.saved');
  const names = { n, paths: shortList(listAt(secondNames, 'paths')) };
  if (kept === 0) return t('runChain.workspace.savedExceptSecondNames', names);
  return t('runChain.workspace.savedExceptSecondNamesNotKept', {
    ...names,
    kept,
    keptPaths: shortList(listAt(secondNames, 'notKeptPaths')),
  });
}

function pushedSentence(payload: Payload, t: Translate): string | null {
  const n = listAt(payload, 'files').length;
  const large = countAt(recordAt(payload, 'skipped'), 'tooLarge');
  if (n > 0 && large > 0) return t('runChain.workspace.syncedTooLarge', { n, large });
  if (n > 0) return t('runChain.workspace.synced', { n });
  return large > 0 ? t('runChain.workspace.tooLargeOnly', { large }) : null;
}

const LISTED_PATHS = 3;

function shortList(paths: readonly unknown[]): string {
  const texts = paths.filter((path) => typeof path === 'string');
  const more = texts.length > LISTED_PATHS ? ', …' : '';
  return texts.slice(0, LISTED_PATHS).join(', ') + more;
}

function countAt(payload: Payload, name: string): number {
  return numberAt(payload, name) ?? 0;
}
