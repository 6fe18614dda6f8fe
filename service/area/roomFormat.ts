import type { Form } from '@dovrane/engines/together/copy.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import type { Service } from '../common/service.ts';

/** How one kind of artefact is written together. */
export interface RoomFormat {
  form: Form;
  /** Its stored files as a document, for a room that nobody has entered yet. */
  seed(service: Service, artifact: Artifact): Uint8Array;
  /** Whether somebody who may only comment may send this; without it, nothing. */
  isComment?(piece: Uint8Array): boolean;
}
