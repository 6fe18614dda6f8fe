import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import { artifactHref } from '#lib/core/routes/library.ts';

/** Where the service shows a web page in a frame; with a version, as it was then. */
export const pageFrameAddress = (artifactId: ArtifactId, version?: number | null): string =>
  withQuery(`${artifactHref(bareArtifactId(artifactId))}/frame`, { version });
