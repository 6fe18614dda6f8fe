import type { ArtifactWriting } from '#lib/runs/artifactWriting.ts';

/** The artefact's own view, the pages as an agent writes them, or these over the view until it has painted. */
export type OverlayMode = 'stage' | 'pages' | 'both';

interface OwnView {
  /** It takes a while before there is something to see. */
  paintsLate: boolean;
  /** It was shown, or has failed, since this writing has begun. */
  settled: boolean;
}

export function overlayMode(
  writing: Pick<ArtifactWriting, 'phase'> | null,
  { paintsLate, settled }: OwnView,
): OverlayMode {
  if (writing?.phase === 'writing') return 'pages';
  return writing?.phase === 'done' && paintsLate && !settled ? 'both' : 'stage';
}

/** All the pages are there that were announced. */
export function isComplete({ pages, pageCount }: ArtifactWriting): boolean {
  return pageCount !== undefined && pages.length >= pageCount;
}

/** What is written of a text, from its beginning on; undefined for anything else. */
export function writtenText({ pages }: ArtifactWriting): string | undefined {
  const texts = pages.flatMap(({ preview: { kind, markdown } }) =>
    kind === 'text' && typeof markdown === 'string' ? markdown.trim() : [],
  );
  return texts.length > 0 ? texts.join('\n\n') : undefined;
}
