import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type { BlockEditor } from '../blockEditors.ts';
import AttachmentBlockEditor from './AttachmentBlockEditor.svelte';
import AudioBlockEditor from './AudioBlockEditor.svelte';
import BeforeAfterBlockEditor from './BeforeAfterBlockEditor.svelte';
import CoverBlockEditor from './CoverBlockEditor.svelte';
import EmbedBlockEditor from './EmbedBlockEditor.svelte';
import GalleryBlockEditor from './GalleryBlockEditor.svelte';
import ImageBlockEditor from './ImageBlockEditor.svelte';
import ImageTextBlockEditor from './ImageTextBlockEditor.svelte';
import VideoBlockEditor from './VideoBlockEditor.svelte';

export const texts: AreaTexts = {
  fr: () => import('./texts/fr.ts'),
  en: () => import('./texts/en.ts'),
  de: () => import('./texts/de.ts'),
  it: () => import('./texts/it.ts'),
  es: () => import('./texts/es.ts'),
  pt: () => import('./texts/pt.ts'),
};

/** Blocks around pictures, films, sounds and other files. */
export const editors: Readonly<Record<string, BlockEditor>> = {
  hero_cover: CoverBlockEditor,
  banner: CoverBlockEditor,
  image: ImageBlockEditor,
  video: VideoBlockEditor,
  audio: AudioBlockEditor,
  embed: EmbedBlockEditor,
  image_text: ImageTextBlockEditor,
  before_after: BeforeAfterBlockEditor,
  carousel: GalleryBlockEditor,
  gallery_grid: GalleryBlockEditor,
  attachment: AttachmentBlockEditor,
};
