import { expect, it } from 'vitest';
import type { ReadSelection } from '#lib/library/channels.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { makeFolder } from '../../artifacts/folders.ts';
import { lastStamp } from '../../artifacts/stamps.ts';
import { signIn, startTestService } from '../../testService.ts';
import { move, pin, purge, restore, trash } from './acts.ts';
import { undo } from './undo.ts';

/** The same numbers each time, so that a failure can be looked at again. */
function randomFrom(seed: number) {
  let state = seed;
  return (below: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % below;
  };
}

it('loses nothing, whatever is done and taken back in whatever order', async () => {
  const running = await startTestService();
  const { service } = running;
  const { sql } = service.database;
  const { accountId } = await signIn(running);
  for (let seed = 1; seed <= 12; seed += 1) {
    const random = randomFrom(seed * 7919);
    const own = { ownerId: accountId, kind: 'document' };
    const folders: string[] = [];
    const undos: string[] = [];
    const some = (ids: readonly string[]) => ids.filter(() => random(4) === 0);
    const artifacts = Array.from(
      { length: 12 },
      () => makeArtifact(service, { ...own, title: 'A' }).id,
    );
    for (let index = 0; index < 8; index += 1) {
      const parentId = folders[random(8)] ?? null;
      folders.push(makeFolder(service, { ownerId: accountId, name: `F${index}`, parentId }).id);
    }
    const log: string[] = [];
    for (let step = 0; step < 60; step += 1) {
      const asOf = String(lastStamp(service) - random(3));
      const none = { asOf, exceptArtifactIds: [], exceptFolderIds: [] };
      const few = { artifactIds: some(artifacts), folderIds: some(folders) };
      const folderId = folders[random(12)] ?? 'none';
      const select: ReadSelection = random(4) ? few : { list: { folderId }, ...none };
      const trashed: ReadSelection = random(4) ? few : { trash: {}, ...none };
      const acts = [
        () => trash(service, accountId, select),
        () => move(service, accountId, select, folders[random(12)] ?? null),
        () => move(service, accountId, select, folders[random(12)] ?? null),
        () => restore(service, accountId, trashed),
        () => pin(service, accountId, select, random(2) === 0),
        () => undo(service, accountId, undos.splice(random(undos.length || 1), 1)[0] ?? ''),
        () => undo(service, accountId, undos.pop() ?? ''),
      ];
      const chosen = random(acts.length);
      const result = acts[chosen]?.();
      log.push(`${chosen}`);
      if (result && 'undo' in result && result.undo) undos.push(result.undo.id);
      const lost = sql.all`SELECT 'in a folder that is not there' AS why, id FROM artifacts
          WHERE deleted_at IS NULL AND folder_id IS NOT NULL AND folder_id NOT IN (SELECT id FROM folders WHERE deleted_at IS NULL)
        UNION ALL SELECT 'a folder in one that is not there', id FROM folders
          WHERE deleted_at IS NULL AND parent_id IS NOT NULL AND parent_id NOT IN (SELECT id FROM folders WHERE deleted_at IS NULL)
        UNION ALL SELECT 'in the trash with something that is not there', id FROM artifacts
          WHERE deleted_with IS NOT NULL AND deleted_with NOT IN (SELECT id FROM folders WHERE deleted_at > 0 AND deleted_with IS NULL)
        UNION ALL SELECT 'a folder in the trash with something that is not there', id FROM folders
          WHERE deleted_with IS NOT NULL AND deleted_with NOT IN (SELECT id FROM folders WHERE deleted_at > 0 AND deleted_with IS NULL)
        UNION ALL SELECT 'in a circle', id FROM (
          WITH RECURSIVE up (id, top, depth) AS (SELECT id, parent_id, 1 FROM folders
            UNION ALL SELECT up.id, parent_id, depth + 1 FROM up JOIN folders f ON f.id = top
            WHERE depth < 30)
          SELECT id FROM up WHERE depth >= 30)`;
      expect(lost, `seed ${seed}: ${log.join(' ')}`).toEqual([]);
    }
    purge(service, accountId, {
      trash: {},
      asOf: String(lastStamp(service)),
      exceptArtifactIds: [],
      exceptFolderIds: [],
    });
  }
  await running.stop();
});
