import { error } from '@sveltejs/kit';
import { failureKind, type FailureKind } from '#lib/bridge/failures/failure.ts';
import type { TextKey } from '#lib/core/texts/dictionary.ts';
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

/** What a page can be about, with the way back to its list when it cannot be shown. */
export const KIND_WAY = {
  thread: 'threads',
  impact: 'activity',
  patient: 'patients',
  folder: 'artifacts',
  campaign: 'campaigns',
  attempt: 'checkpoints',
  deck: 'revision',
  program: 'programs',
  session: 'programs',
  artifact: 'artifacts',
  checkpoint: 'checkpoints',
  memory: 'memory',
  project: 'projects',
  site: 'sites',
  knowledge: 'knowledge',
  agent: 'thread',
  follow: 'programs',
} as const satisfies Record<string, WayBack>;

export type ObjectKind = keyof typeof KIND_WAY;

/** The texts of an object that is not there, or not for this person: nobody learns which. */
export const ABSENT_TEXTS: Record<ObjectKind, [title: TextKey, body: TextKey]> = {
  thread: ['errorPage.threadMissingTitle', 'errorPage.threadMissingBody'],
  impact: ['errorPage.impactMissingTitle', 'errorPage.impactMissingBody'],
  patient: ['errorPage.patientMissingTitle', 'errorPage.patientMissingBody'],
  folder: ['errorPage.folderMissingTitle', 'errorPage.folderMissingBody'],
  campaign: ['errorPage.campaignMissingTitle', 'errorPage.campaignMissingBody'],
  attempt: ['errorPage.attemptMissingTitle', 'errorPage.attemptMissingBody'],
  deck: ['errorPage.deckMissingTitle', 'errorPage.deckMissingBody'],
  program: ['errorPage.programMissingTitle', 'errorPage.programMissingBody'],
  session: ['errorPage.sessionMissingTitle', 'errorPage.sessionMissingBody'],
  artifact: ['errorPage.artifactMissingTitle', 'artifactPage.notFound'],
  checkpoint: ['errorPage.checkpointMissingTitle', 'errorPage.checkpointMissingBody'],
  memory: ['errorPage.memoryMissingTitle', 'errorPage.memoryMissingBody'],
  project: ['errorPage.projectMissingTitle', 'errorPage.projectMissingBody'],
  site: ['errorPage.siteMissingTitle', 'errorPage.siteMissingBody'],
  knowledge: ['errorPage.knowledgeMissingTitle', 'errorPage.knowledgeMissingBody'],
  agent: ['errorPage.agentMissingTitle', 'errorPage.agentMissingBody'],
  follow: ['errorPage.followMissingTitle', 'programs.follow.gone'],
};

/** Ends a load: its object is not there. */
export function raiseAbsent(kind: ObjectKind): never {
  const [titleKey, messageKey] = ABSENT_TEXTS[kind];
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
