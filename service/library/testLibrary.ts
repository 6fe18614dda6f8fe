import { makeArtifact } from '../artifacts/artifacts.ts';
import { makeFolder } from '../artifacts/folders.ts';
import { keepGrant } from '../artifacts/grants.ts';
import { signIn, startTestService } from '../testService.ts';

type Made = Partial<Parameters<typeof makeArtifact>[1]>;

/** A service with two people, and short ways to what tests of the library need. */
export async function startLibrary() {
  const running = await startTestService();
  const { service } = running;
  const [ada, bob] = [await signIn(running), await signIn(running, 'bob@example.org')];
  // What every new account finds.
  service.database.sql.run`DELETE FROM artifacts WHERE account_id IS NOT NULL`;
  service.database.sql.run`DELETE FROM folders`;
  const own = { ownerId: ada.accountId };
  const file = (title: string, more: Made = {}) =>
    makeArtifact(service, { ...own, kind: 'document', title, ...more }).id;
  const folder = (name: string, parentId: string | null = null) =>
    makeFolder(service, { ...own, name, parentId }).id;
  const giveToBob = (targetType: 'artifact' | 'folder', targetId: string) =>
    keepGrant(service, {
      id: crypto.randomUUID(),
      targetType,
      targetId,
      ownerId: ada.accountId,
      accountId: bob.accountId,
      domain: null,
      permission: 'editor',
      shareId: null,
      createdAt: service.clock.now(),
      expiresAt: null,
    });
  /** The titles that a list of the person's own things holds, in its order. */
  const titles = async (query = '') => {
    const answer = await ada.json('GET', `/v1/library-artifacts?limit=200&${query}`);
    const artifacts: { title: string }[] = Object(answer).artifacts;
    return artifacts.map(({ title }) => title);
  };
  const act = async (name: string, select: object, more: object = {}) => {
    const answer = await ada.json('POST', `/v1/library/${name}`, { select, ...more });
    return Object(answer);
  };
  const undo = async ({ undo }: { undo: { id: string } }, person = ada) =>
    Object(await person.json('POST', `/v1/library/undo/${undo.id}`));
  return { ...running, ada, bob, file, folder, giveToBob, titles, act, undo };
}
