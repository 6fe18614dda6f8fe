import type { ToldEvent, ToolCall } from '../../area/tool.ts';
import type { Artifact } from '../../artifacts/artifacts.ts';
import type { LaidOutFile } from './laidOutFile.ts';

/** Tells of a slide, or that there will be so many. */
export const pageOf = (
  { stepId }: ToolCall,
  { id: artifactId }: Artifact,
  pageCount: number,
  more: object,
): ToldEvent => ({
  type: 'artifact.writing.page',
  payload: { stepId, artifactId, pageCount, ...more },
});

/** Whoever looks on gets a presentation of this slide alone, with all that it is drawn of. */
export function tellSlide(
  call: ToolCall,
  artifact: Artifact,
  { meta: { slideCount }, slides, visual_style, palette_id, canvas }: LaidOutFile,
  { index, title }: { index: number; title: string },
): ToldEvent {
  const look = { visual_style, palette_id, canvas };
  return pageOf(call, artifact, slideCount, {
    index,
    label: title,
    headings: [title],
    preview: { kind: 'slide', ...canvas, ...look, slides: [slides[index]] },
  });
}
