import { t } from '#lib/core/translate.svelte.ts';
import type { OverlayKind, VideoOverlay } from './project/project.ts';

const KIND_NAMES = {
  text: 'common.text',
  question: 'videoEditor.question',
  file: 'common.file',
  zone: 'videoEditor.zone',
} as const;

export const kindName = (kind: OverlayKind) => t(KIND_NAMES[kind]);

/** What an overlay says, by which people know it. */
export function overlayName(overlay: VideoOverlay): string {
  const words =
    overlay.kind === 'text'
      ? overlay.text
      : overlay.kind === 'question'
        ? overlay.question
        : overlay.label;
  return words.trim() || kindName(overlay.kind);
}
