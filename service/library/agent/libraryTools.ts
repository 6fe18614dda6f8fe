import * as v from 'valibot';
import { artifactHref } from '#lib/core/routes/library.ts';
import { tool } from '../../area/tool.ts';
import { findArtifact } from '../../artifacts/artifacts.ts';
import { findFolder, foldersOf, makeFolder } from '../../artifacts/folders.ts';
import { titleKey } from '../../artifacts/titleKey.ts';
import { isArtifactOf } from '../../artifacts/threadArtifacts.ts';
import type { Service } from '../../common/service.ts';
import { move } from '../acts/acts.ts';
import { listArtifacts } from '../lists/artifactList.ts';

const MOST_FOUND = 10;

/** What agents do with the person's library. */
export const libraryTools = {
  search_library: tool({
    does: 'Finds files in the library of the person by words in their titles and texts, the best match first. Answers nothing when no file has all of the words: try fewer then.',
    args: v.object({ query: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(200)) }),
    act({ service, run }, { query: q }) {
      const found = listArtifacts(service, run.accountId, { filter: { q }, limit: MOST_FOUND });
      const ids = found.ok ? found.ids : [];
      const lines = ids.flatMap((id) => lineOf(service, id));
      return { ok: true, output: lines.join('\n'), facts: { total: lines.length } };
    },
  }),

  put_into_folder: tool({
    does: 'Puts a document that was made in this conversation into a folder of the person’s library. A folder that is not there yet is made.',
    args: v.object({
      artifact: v.pipe(v.string(), v.description('The id of the document')),
      title: v.pipe(
        v.string(),
        v.trim(),
        v.minLength(1),
        v.maxLength(200),
        v.description('The name of the folder'),
      ),
    }),
    changes: 'files',
    act({ service, run }, { artifact: id, title: name }) {
      const { accountId } = run;
      const artifact = findArtifact(service, id);
      if (artifact?.ownerId !== accountId || !isArtifactOf(service, run, artifact)) {
        return { ok: false, output: 'This conversation has made no such document.' };
      }
      return {
        ok: true,
        output: `“${artifact.title}” lies in the folder “${name}”.`,
        store() {
          const there = foldersOf(service, accountId).find(
            (folder) =>
              titleKey(folder.name) === titleKey(name) && folder.projectId === artifact.projectId,
          );
          const { projectId } = artifact;
          const folder = there ?? makeFolder(service, { ownerId: accountId, name, projectId });
          move(service, accountId, { artifactIds: [id], folderIds: [] }, folder.id);
          return [];
        },
      };
    },
  }),
};

export type LibraryTools = typeof libraryTools;

/** With a link that the agent can hand on. */
function lineOf(service: Service, id: string): string[] {
  const artifact = findArtifact(service, id);
  if (!artifact) return [];
  const { title, folderId } = artifact;
  const folder = folderId === null ? undefined : findFolder(service, folderId);
  const name = title.replace(/[[\]\\]/g, '\\$&');
  return [`- [${name}](${artifactHref(id)})${folder ? ` (${folder.name})` : ''}`];
}
