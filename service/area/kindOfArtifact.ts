import type { ArtifactCover } from '#lib/bridge/wire/artifactCover.ts';
import type { ToolName } from '../areas.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';
import type { Service } from '../common/service.ts';

/** What a kind of artefact is to the service, or one format of documents. */
export interface KindOfArtifact {
  /** As records name it: "dvp". */
  kind: string;
  /**
   * What its main file ends in, such as ".glb": such a file becomes one when somebody brings it in. Documents are of
   * several formats, each with an entry of its own, and may be any other file too.
   */
  endings?: readonly string[];
  /** Documents that people also look for under this kind. */
  alsoFinds?: readonly string[];
  /** The paths of files that also hold what was deleted long ago: only who may write gets them, and nobody takes them along. */
  onlyForWriters?: readonly string[];
  /** The path of the picture that its editor keeps of it for lists. */
  cover?: string;
  /** The paths of files that are drawn where there is no such picture: the first that is there. */
  drawnFrom?: readonly string[];
  /** Draws that file as WebP; undefined when there is nothing to see. `files` are those of the artefact. */
  drawsCover?(
    service: Service,
    files: readonly ArtifactFile[],
    width: number,
  ): Promise<Uint8Array<ArrayBuffer> | undefined>;
  /**
   * What lists show in place of the drawing, where the file says in few words how it looks: null when there is nothing
   * to see, undefined when it is to be drawn.
   */
  coverIn?(service: Service, file: ArtifactFile): ArtifactCover | null | undefined;
  forAgents?: ForAgents;
}

/** How agents work on what a person has open, or has commented on. */
interface ForAgents {
  /** What their tools for it are there for, in words for a model. */
  tools: string;
  read?: ToolName;
  change?: ToolName;
  /** The name of the example that agents without a model play when a comment calls them. */
  scenario: string;
}
