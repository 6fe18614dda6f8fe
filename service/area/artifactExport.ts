import type { ArtifactFile } from '../artifacts/artifacts.ts';

/** One format in which artefacts of a kind leave the service. */
export interface ArtifactExport {
  kind: string;
  /** As addresses name it: "pptx"; also the ending of the file. */
  format: string;
  /** The one that people get who ask for no format. */
  isUsual?: boolean;
  type: string;
  /** Undefined when the artefact cannot be read. */
  write(files: readonly ArtifactFile[], read: ReadFile): Promise<Uint8Array | undefined>;
}

export type ReadFile = (file: ArtifactFile) => Uint8Array | undefined;
