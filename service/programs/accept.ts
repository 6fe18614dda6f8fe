import { isPairUnit, measureReading, measureSettings } from '@dovrane/engines/goals/contract.ts';
import { layOut, type LaidOutTrack } from '@dovrane/engines/goals/versions/layOut.ts';
import * as v from 'valibot';
import type { ProgramEnrolment } from '#lib/programs/records.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { logEntry } from '../goals/entries.ts';
import { createGoal } from '../goals/goals.ts';
import { insertLaidOut } from '../goals/laidOutTrack.ts';
import { tellGoal, todayOf } from '../goals/tellGoal.ts';
import { giveDeck } from '../revision/deckCopies.ts';
import { isRefusal } from './access.ts';
import { changedEnrolment, startFor, tellEnrolment, versionAsked } from './enrolments.ts';
import { decksOfVersion } from './handedDecks.ts';
import { refuseJoining } from './sessions.ts';
import { readSessions, readVersions, type StoredEnrolment } from './stored.ts';
import { keepShares, sharesBody } from './storeShares.ts';

const trackKey = v.string();
export const joinBody = v.object({
  cadences: v.optional(v.array(v.object({ trackKey })), () => []),
  baseline: v.optional(v.array(v.object({ trackKey, ...measureReading.entries })), () => []),
  shares: v.optional(sharesBody, () => []),
});
type Wishes = v.InferOutput<typeof joinBody>;

/** Makes a goal with all tracks of the version that the person has read, or nothing. A second tab gets what the first one made. */
export function accept(
  service: Service,
  enrolment: StoredEnrolment,
  { cadences, baseline, shares }: Wishes,
): ProgramEnrolment | Refusal {
  const { id, accountId, sessionId, status } = enrolment;
  if (status === 'active') return changedEnrolment(service, id);
  if (status !== 'invited')
    return refuse(409, 'The link has to be opened again.', { reason: 'not_invited' });
  const versionId = versionAsked(enrolment);
  const [session] = readSessions(service, { id: sessionId });
  const [version] = readVersions(service, { id: versionId });
  if (!session || !version) return notFound('session');
  const startsOn = startFor(service, session, accountId);
  const plan = layOut(version.spec, startsOn);
  const refusal = refuseJoining(service, session) ?? refuseBaseline(plan.tracks, baseline);
  if (refusal) return refusal;

  const { database, clock } = service;
  return database.transaction(() => {
    const { detail = '', target = null, ...goal } = plan.goal;
    const made = createGoal(service, accountId, { ...goal, detail, target });
    if (isRefusal(made)) return made;
    const today = todayOf(service, accountId);
    const decks = new Map(decksOfVersion(service, version).map((deck) => [deck.key, deck.id]));
    const tracks = new Map(
      plan.tracks.map((track) => [
        track.key,
        insertLaidOut(service, made.id, {
          ...track,
          items: track.items.map(({ deckKey, ...item }) => {
            const deckId = deckKey === undefined ? undefined : decks.get(deckKey);
            return { ...item, ...(deckId !== undefined && { deckId }) };
          }),
          reminds: cadences.some((one) => one.trackKey === track.key),
          // Who comes late has missed nothing.
          since: startsOn > today ? startsOn : today,
        }),
      ]),
    );
    const learnt = new Set(plan.tracks.flatMap(({ items }) => items.map(({ deckKey }) => deckKey)));
    for (const [key, deckId] of decks) if (learnt.has(key)) giveDeck(service, accountId, deckId);
    for (const { trackKey: key, ...measures } of baseline) {
      const first = { occurredAt: today, measures, clientKey: 'baseline' };
      const logged = logEntry(service, accountId, tracks.get(key) ?? '', first);
      if (isRefusal(logged)) throw new Error(`A starting value was refused: ${logged.detail}`);
    }
    const offeredId = session.versionId === versionId ? null : session.versionId;
    database.sql
      .run`UPDATE program_enrolments SET status = 'active', goal_id = ${made.id}, version_id = ${versionId},
      starts_on = ${startsOn}, joined_at = ${clock.now()}, left_at = NULL, withdrawn = 0,
      offered_id = ${offeredId}, cadence_events = '[]', removed_tracks = '[]' WHERE id = ${id}`;
    keepShares(service, { ...enrolment, versionId }, shares);
    tellEnrolment(service, enrolment);
    tellGoal(service, accountId, made.id);
    return changedEnrolment(service, id);
  });
}

/** A starting value belongs to a track that measures something, and has as many numbers as its unit. */
function refuseBaseline(
  tracks: readonly LaidOutTrack[],
  baseline: Wishes['baseline'],
): Refusal | undefined {
  const fits = ({ trackKey: key, value2 }: Wishes['baseline'][number]) => {
    const track = tracks.find((one) => one.key === key);
    if (track?.method !== 'measure') return false;
    return isPairUnit(v.parse(measureSettings, track.settings).unit) === (value2 !== undefined);
  };
  const isTwice = new Set(baseline.map((one) => one.trackKey)).size < baseline.length;
  return isTwice || !baseline.every(fits)
    ? refuse(422, 'A starting value fits no track.', { reason: 'baseline' })
    : undefined;
}
