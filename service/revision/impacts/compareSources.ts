import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { accessTo } from '../../artifacts/access.ts';
import { filesOfArtifact, findArtifact, type Artifact } from '../../artifacts/artifacts.ts';
import type { Service } from '../../common/service.ts';
import { setTime, type OnTime } from '../../common/timetable.ts';
import { cardsOf, type StoredCard } from '../decks.ts';
import { readStored } from '../example/studiedText.ts';
import type { Stretch } from '../example/textCards.ts';
import { askForWording } from './askForWording.ts';
import { touchedCards, wordedByText, type Compared, type NewWording } from './changedPassages.ts';
import { findImpact, noteImpact, noteNothing, openImpact } from './impacts.ts';

const KIND = 'revision.source';
/** Whoever writes stores many versions: once nobody has for so long, the last one counts. */
const QUIET_MS = 2 * 60 * 1000;
/** Nobody looks through more at once. */
const MOST_CARDS = 60;

/** A document has a new version: the decks that were made of it are looked over when it rests. */
export function followSource(service: Service, { id }: Pick<Artifact, 'id'>): void {
  const owners = service.database.sql.all`SELECT DISTINCT account_id AS id FROM deck_sources
    JOIN decks ON decks.id = deck_id WHERE artifact_id = ${id}`;
  for (const owner of owners) planComparison(service, String(owner['id']), id);
}

function planComparison(service: Service, accountId: string, artifactId: string): void {
  const at = service.clock.now() + QUIET_MS;
  setTime(service, { kind: KIND, id: `${accountId} ${artifactId}`, accountId }, { at });
}

/** What a stop of the service has interrupted. */
export function planLostComparisons(service: Service): void {
  const rows = service.database.sql.all`SELECT DISTINCT d.account_id AS accountId, a.id
    FROM deck_sources AS s JOIN decks AS d ON d.id = s.deck_id JOIN artifacts AS a ON a.id = s.artifact_id
    WHERE a.head_version > s.version_seen
      AND NOT EXISTS (SELECT 1 FROM compared_sources AS c WHERE c.account_id = d.account_id
        AND c.artifact_id = a.id AND c.version >= a.head_version)
      AND NOT EXISTS (SELECT 1 FROM impacts AS i WHERE i.account_id = d.account_id
        AND i.artifact_id = a.id AND i.to_version >= a.head_version)`;
  for (const { accountId, id } of rows) planComparison(service, String(accountId), String(id));
}

const compare: OnTime = (service, { id, accountId }) => {
  const artifactId = id.slice(accountId.length + 1);
  service.database.afterCommit(() => {
    compareSource(service, accountId, artifactId).catch((error: unknown) => {
      console.error(`The cards on ${artifactId} were not looked over:`, error);
    });
  });
};
export const sourceTimes = { [KIND]: compare };

const linkRows = v.array(v.object({ deckId: v.string(), title: v.string(), seen: v.number() }));

async function compareSource(
  service: Service,
  accountId: string,
  artifactId: string,
): Promise<void> {
  const document = findArtifact(service, artifactId);
  if (!document || !accessTo(service, document, accountId)) return;
  const { headVersion, title } = document;
  const { sql } = service.database;
  const compared = sql.get`SELECT version FROM compared_sources
    WHERE account_id = ${accountId} AND artifact_id = ${artifactId}`;
  const links = v
    .parse(
      linkRows,
      sql.all`SELECT deck_id AS deckId, title, max(version_seen, ${Number(compared?.['version'] ?? 0)}) AS seen
      FROM deck_sources WHERE artifact_id = ${artifactId}
        AND deck_id IN (SELECT id FROM decks WHERE account_id = ${accountId})`,
    )
    .filter(({ seen }) => seen < headVersion);
  if (links.length === 0) return;

  const locale = resolveLocale(service.accounts.find(accountId)?.locale);
  const read = (version: number) => readVersion(service, document, version, locale);
  const after = await read(headVersion);
  const versions = [...new Set(links.map(({ seen }) => seen))];
  const before = new Map(
    await Promise.all(versions.map(async (version) => [version, await read(version)] as const)),
  );
  const touched: StoredCard[] = [];
  const wordings: NewWording[] = [];
  const passages: Compared[] = [];
  for (const { deckId, title: source, seen } of links) {
    const old = before.get(seen);
    if (!old || !after) continue;
    const cards = cardsOf(service, deckId).filter((card) => card.source?.title === source);
    const both = { before: old, after };
    const found = touchedCards(cards, both).slice(0, MOST_CARDS - touched.length);
    if (found.length === 0) continue;
    touched.push(...found);
    passages.push(both);
    wordings.push(...wordedByText(found, both, locale));
  }
  // A newer version that came meanwhile is compared by itself.
  if (service.stopping.aborted || findArtifact(service, artifactId)?.headVersion !== headVersion)
    return;
  if (touched.length === 0) {
    noteNothing(service, accountId, artifactId, headVersion);
    return;
  }
  service.database.transaction(() => {
    const about = { accountId, artifactId, title, toVersion: headVersion };
    const fromVersion = Math.min(...versions);
    const worded = new Map(wordings.map(({ card, after }) => [card.id, after]));
    const impact = findImpact(
      service,
      accountId,
      noteImpact(service, { ...about, fromVersion }, touched, worded),
    );
    if (!impact || askForWording(service, impact, touched, passages)) return;
    openImpact(service, impact);
  });
}

async function readVersion(
  service: Service,
  { id, metadata: { primaryFile }, title }: Artifact,
  version: number,
  locale: Parameters<typeof readStored>[1],
): Promise<readonly Stretch[] | undefined> {
  const files = filesOfArtifact(service, id, version);
  const file = files.find(({ path }) => path === primaryFile) ?? files[0];
  return file && (await readStored(service, locale, title, file.sha256))?.stretches;
}
