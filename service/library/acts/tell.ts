import * as v from 'valibot';
import { findArtifact, tellArtifact } from '../../artifacts/artifacts.ts';
import { tellGrantees } from '../../artifacts/grants.ts';
import type { Service } from '../../common/service.ts';
import type { Act } from './record.ts';

/** Of more things than these, only the lists are told. */
const MOST_NAMED = 20;

const itemRows = v.array(v.object({ type: v.string(), id: v.string() }));

/** For the end of an act, or of its undoing: lists are others now, and open pages may have to say so. */
export function tellAct(service: Service, { id: actId, accountId }: Act): void {
  const { database, events } = service;
  const rows = database.sql.all`SELECT type, id FROM library_act_items
    WHERE act_id = ${actId} ORDER BY type DESC LIMIT ${MOST_NAMED + 1}`;
  const items = v.parse(itemRows, rows);
  if (items.length === 0) return;
  events.note(accountId, 'library.changed');
  if (items[0]?.type === 'folder') events.note(accountId, 'folder.changed');
  tellGrantees(service, accountId);
  if (items.length > MOST_NAMED) return;
  for (const { type, id } of items) {
    const artifact = type === 'artifact' ? findArtifact(service, id) : undefined;
    if (artifact) tellArtifact(service, artifact);
  }
}
