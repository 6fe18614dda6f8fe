import type { FollowedRun } from '../../area/followed.ts';
import type { Service } from '../../common/service.ts';
import type { StoredCard } from '../decks.ts';
import { changedPassages, type Compared } from './changedPassages.ts';
import { findImpact, openImpact, type StoredImpact } from './impacts.ts';

/** In letters: the passages have to fit beside the cards. */
const MOST_PASSAGES = 12_000;

/** Has a model word the cards anew; false when there is none. */
export function askForWording(
  service: Service,
  { id, accountId, title }: StoredImpact,
  cards: readonly StoredCard[],
  compared: readonly Compared[],
): boolean {
  if (!service.model) return false;
  const passages = compared
    .flatMap(changedPassages)
    .map(({ was, is }) => `Before: ${was}\nNow: ${is || '(gone)'}`)
    .join('\n\n')
    .slice(0, MOST_PASSAGES);
  const described = cards.map((card) => JSON.stringify({ id: card.id, ...card.contents }));
  const called = service.handedIn
    .find(({ callAgent }) => callAgent !== undefined)
    ?.callAgent?.({
      accountId,
      threadId: undefined,
      title,
      words: `“${title}” has a new version. Word the revision cards anew that are wrong now.`,
      ambient: [
        `Call cards_propose once, with {"impact": "${id}", "cards": [{"id", and what is new of "front", "back", "body"}]}.`,
        'Leave out cards that still hold. Change nothing else: the person looks at the new wordings first.',
        `The cards:\n${described.join('\n')}`,
        `What has changed in the document:\n${passages}`,
      ].join('\n\n'),
      metadata: {},
    });
  if (!called) return false;
  service.database.sql.run`UPDATE impacts SET run_id = ${called.runId} WHERE id = ${id}`;
  return true;
}

/** An agent that has ended without new wordings leaves those that the text itself gives. */
export function mindAskedRun(service: Service, { id, state }: FollowedRun): void {
  if (state !== 'over') return;
  const row = service.database.sql.get`SELECT id, account_id AS accountId FROM impacts
    WHERE run_id = ${id} AND status = 'asked'`;
  const impact = row && findImpact(service, String(row['accountId']), String(row['id']));
  if (impact) openImpact(service, impact);
}
