import type { Artifact, ArtifactFile } from '../artifacts/artifacts.ts';

/** One format in which artefacts of a kind leave the service. */
export interface ArtifactExport {
  kind: string;
  /** As addresses name it: "pptx". */
  format: string;
  /** Of the file, where it is not the format. */
  ending?: string;
  /** The one that people get who ask for no format. */
  isUsual?: boolean;
  type: string;
  /** Undefined when the artefact cannot be read. */
  write(
    files: readonly ArtifactFile[],
    read: ReadFile,
    artifact: Pick<Artifact, 'title'>,
  ): Promise<Uint8Array | undefined>;
}

export type ReadFile = (file: ArtifactFile) => Uint8Array | undefined;
