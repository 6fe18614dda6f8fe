import type { Form } from '@dovrane/engines/together/copy.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import type { ArtifactAuthor } from '../artifacts/versions.ts';
import type { Service } from '../common/service.ts';

/** How one kind of artefact is written together. */
export interface RoomFormat {
  form: Form;
  /** Its stored files as a document, for a room that nobody has entered yet. */
  seed(service: Service, artifact: Artifact): Uint8Array;
  /** Whether somebody who may only comment may send this; without it, nothing. */
  isComment?(piece: Uint8Array): boolean;
  /** Whether a piece changes nothing but what this person has written; for who may write only that. */
  isOwn?(copy: Uint8Array, piece: Uint8Array, accountId: string): boolean;
  /**
   * Stores what the room holds as the artefact's files, and brings in what was written there past the room. Without it,
   * pages store by themselves. Called when the room has been quiet for a moment, when it is left, and after writes.
   * "another": the files are of another document now, and the room has to begin anew.
   */
  keep?(service: Service, artifact: Artifact, room: KeptRoom): 'another' | undefined;
  /** Beside it, those who may not write in it suggest what others could. */
  suggestions?: Pick<RoomFormat, 'form' | 'seed'> & Required<Pick<RoomFormat, 'isOwn'>>;
}

export interface KeptRoom {
  copy(): Uint8Array;
  /** Something was written since the last time. */
  isWritten: boolean;
  /** By whom, last; null when nobody knows any more. */
  author: ArtifactAuthor | null;
  /** Writes into the room, for everybody in it. */
  add(piece: Uint8Array): void;
}
