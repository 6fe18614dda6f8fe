import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { LibrarySelection } from '../listing.ts';
import type { ChosenIds, WholeList } from '../selection.ts';

/** All that was in the trash when the list was read, but for what was taken out again. */
export function wholeTrash(
  { filter: { kind }, asOf }: WholeList,
  except: ChosenIds = { artifactIds: [], folderIds: [] },
): LibrarySelection {
  return {
    trash: kind === undefined ? {} : { kind },
    asOf,
    exceptArtifactIds: except.artifactIds.map(bareArtifactId),
    exceptFolderIds: [...except.folderIds],
  };
}
