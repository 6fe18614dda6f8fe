import type { CommentsState } from '#lib/collab/commentsStore.ts';
import type { ArtifactVersion, ManifestFile } from './records.ts';

/** Everything that an artefact's page needs before its editor can open. */
export interface ArtifactEditorData {
  docId: string;
  /** As `EDITOR_KINDS` names it. */
  format: string;
  title: string;
  canWrite: boolean;
  /** May only suggest what others could write. */
  canSuggest?: boolean;
  /** May say something about it, and nothing more. */
  onlyComments?: boolean;
  /** Whether the person says who else may see it. */
  mayShare: boolean;
  /** Whether others may open it. */
  isShared: boolean;
  /** Whether an older version can be put back. */
  mayRestore: boolean;
  locale: string;
  /** Null while nobody is known. */
  me: { userId: string; name: string; color: string } | null;
  /** Null when they come later. */
  comments: Pick<CommentsState, 'comments' | 'canComment'> | null;
  files: readonly ManifestFile[];
  /** Null when they could not be read. */
  versions: readonly ArtifactVersion[] | null;
  headVersion: number;
  /** The one that is shown, when it is not the newest. */
  version: number | null;
  /** Stands there until the editor does. */
  posterUrl: string | null;
}
