import { error } from '@sveltejs/kit';
import { failureKind, type FailureKind } from '#lib/bridge/failures/failure.ts';
import type { HandedIn, NamesIn } from '#lib/core/handedIn.ts';
import type { TextKey } from '#lib/core/texts/dictionary.ts';
import { ABSENT_TEXTS, joinAbsentPages, KIND_WAY, type AbsentPage } from './absentPages.ts';
import { retrySecondsOf } from './loadFailure.ts';
import type { WayBack } from './wayBack.ts';

/** What a load throws, beside its status, to have the error page say something of its own. */
export interface PageError {
  message: string;
  titleKey?: TextKey;
  messageKey?: TextKey;
  /** The wait that the body names. */
  retryAfterSeconds?: number | null;
  /** Where the page leads back to. */
  way?: WayBack;
}

declare global {
  namespace App {
    interface Error extends PageError {}
  }
}

/** The kinds whose areas are still to come; the other areas hand in theirs, with their `things`. */
const TO_COME = {
  folder: ['errorPage.folderMissingTitle', 'errorPage.folderMissingBody', 'artifacts'],
  campaign: ['errorPage.campaignMissingTitle', 'errorPage.campaignMissingBody', 'campaigns'],
  attempt: ['errorPage.attemptMissingTitle', 'errorPage.attemptMissingBody', 'checkpoints'],
  deck: ['errorPage.deckMissingTitle', 'errorPage.deckMissingBody', 'revision'],
  program: ['errorPage.programMissingTitle', 'errorPage.programMissingBody', 'programs'],
  session: ['errorPage.sessionMissingTitle', 'errorPage.sessionMissingBody', 'programs'],
  checkpoint: [
    'errorPage.checkpointMissingTitle',
    'errorPage.checkpointMissingBody',
    'checkpoints',
  ],
  impact: ['errorPage.impactMissingTitle', 'errorPage.impactMissingBody', 'activity'],
  follow: ['errorPage.followMissingTitle', 'programs.follow.gone', 'programs'],
} as const satisfies Record<string, AbsentPage>;

joinAbsentPages(Object.entries(TO_COME));

/** What a page can be about. */
export type ObjectKind = keyof typeof TO_COME | NamesIn<HandedIn<'things'>>;

export { ABSENT_TEXTS, KIND_WAY };

/** Ends a load: its object is not there. */
export function raiseAbsent(kind: ObjectKind): never {
  const [titleKey, messageKey] = ABSENT_TEXTS[kind] ?? [];
  error(404, `${kind}_absent`, { titleKey, messageKey, way: KIND_WAY[kind] });
}

/** Ends a load with any status, for a page that cannot be shown. */
export function raiseWithStatus(kind: ObjectKind, status: number, message: string): never {
  error(status, message, {
    titleKey: 'errorPage.unavailableTitle',
    messageKey: 'errorPage.unavailableBody',
    way: KIND_WAY[kind],
  });
}

/** Where a load runs; a page that is drawn on a server answers with the true status. */
export interface LoadContext {
  onServer?: boolean;
  setHeaders?(headers: Record<string, string>): void;
}

/**
 * Decides how the load of a page ends whose main object did not come. An object that is absent ends
 * it; after any other failure, in the browser, this returns and the page shows a notice of its own.
 */
export function raiseLoadFailure(
  kind: ObjectKind,
  failure: unknown,
  { onServer = false, setHeaders }: LoadContext = {},
  { absentOn = ['not_found', 'forbidden'] }: { absentOn?: readonly FailureKind[] } = {},
): void {
  const failed = failureKind(failure);
  if (absentOn.includes(failed)) raiseAbsent(kind);
  const limited = failed === 'rate_limited';
  if (!onServer || !(limited || failed === 'network' || failed === 'server')) return;

  const wait = retrySecondsOf(failure);
  if (wait !== null) setHeaders?.({ 'retry-after': String(wait) });
  if (limited) {
    error(429, `${kind}_rate_limited`, {
      titleKey: 'errorPage.rateLimitedTitle',
      messageKey: wait ? 'errorPage.rateLimitedBodyWithWait' : 'errorPage.rateLimitedBody',
      retryAfterSeconds: wait,
      way: KIND_WAY[kind],
    });
  }
  error(503, `${kind}_unavailable`, {
    titleKey: kind === 'thread' ? 'errorPage.threadUnavailableTitle' : 'errorPage.unavailableTitle',
    messageKey: 'errorPage.unavailableBody',
    way: KIND_WAY[kind],
  });
}
