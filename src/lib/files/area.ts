import type { Area } from '#lib/area/area.ts';
import type { pictureHandlers } from '#lib/bridge/files/webPicture.ts';
import type { FilePlayer, FileView } from './fileView.ts';
import type french from './texts/fr.ts';

export interface Files {
  texts: typeof french;
  channels: typeof pictureHandlers;
  fileView: FileView;
  filePlayer: FilePlayer;
}

/** Files of conversations and of what is kept: to read, compare, edit and take along. */
export const files: Area<Files> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: { 'picture:fetch': 'both' },
    handlers: async () => (await import('#lib/bridge/files/webPicture.ts')).pictureHandlers,
  },
  viewers: [
    { key: 'markdown', view: () => import('./MarkdownViewer.svelte') },
    { key: 'file', view: () => import('./FileViewer.svelte') },
    { key: 'diff', view: () => import('./DiffViewer.svelte') },
  ],
};
