import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Artifact, ArtifactFile } from '../artifacts/artifacts.ts';
import type { Refusal } from '../common/refusal.ts';
import type { ZippedFile } from '../common/zipFile.ts';

/** One format in which artefacts of a kind leave the service. */
export interface ArtifactExport {
  kind: string;
  /** As addresses name it: "pptx". */
  format: string;
  /** Of the file, where it is not the format. */
  ending?: string;
  /** The one that people get who ask for no format. */
  isUsual?: boolean;
  /** As what it goes along with a mail. */
  isMailed?: boolean;
  type: string;
  /** Undefined when the artefact cannot be read. Several files leave as one zip file. */
  write(
    files: readonly ArtifactFile[],
    read: ReadFile,
    artifact: ExportedArtifact,
  ): Promise<Uint8Array | readonly ZippedFile[] | Refusal | undefined>;
}

export interface ExportedArtifact extends Pick<Artifact, 'id' | 'title'> {
  /** The language of whoever takes it along. */
  locale: Locale;
  /** The folder of the built client, where the players lie. */
  client: string;
}

export type ReadFile = (file: ArtifactFile) => Uint8Array | undefined;
