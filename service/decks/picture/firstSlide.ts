import { coverOfComposition, type ArtifactCover } from '#lib/bridge/wire/artifactCover.ts';
import { COMPOSITION_FILE } from '#lib/bridge/wire/deckFiles.ts';
import type { ArtifactFile } from '../../artifacts/artifacts.ts';
import { readContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';

/** In bytes. Whatever is longer, as with pictures in it, is drawn: a list asks for many covers at once. */
const LONGEST_FILE = 2_000_000;
const LONGEST_SLIDE = 50_000;

/** How a deck begins whose slides were only laid out as objects so far; null when it has none yet. */
export function firstSlide(
  service: Service,
  { path, sha256, size }: ArtifactFile,
): ArtifactCover | null | undefined {
  if (path !== COMPOSITION_FILE || size > LONGEST_FILE) return undefined;
  try {
    const text = new TextDecoder().decode(readContent(service, sha256));
    const cover = coverOfComposition(JSON.parse(text));
    return JSON.stringify(cover).length > LONGEST_SLIDE ? undefined : cover;
  } catch {
    // What nobody can read shows nothing.
    return null;
  }
}
