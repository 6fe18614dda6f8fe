import { fileCategory } from '#lib/core/files/fileCategory.ts';
import type { ViewedKind } from '#lib/loading/viewers/viewers.svelte.ts';

type TestOfFile = (path: string, mime?: string) => boolean;

/** What decides in which viewer a file opens. */
export interface FileKinds {
  isMarkdown: TestOfFile;
  isPresentation: TestOfFile;
  isFlow(path: string, mime?: string, role?: string): boolean;
  fileKind(path: string, mime?: string): ViewedKind;
}

export const fileKinds: FileKinds = {
  isMarkdown: (path, mime) => mime === 'text/markdown' || /\.(?:md|markdown|mdx)$/i.test(path),
  isPresentation: (path, mime) =>
    mime === 'application/vnd.dovrane.dvp+zip' || /\.dvp$/i.test(path),
  isFlow: (path, mime, role) =>
    role === 'learning_flow_package' ||
    mime === 'application/vnd.dovrane.dvf+zip' ||
    /\.dvf$/i.test(path),
  fileKind(path, mime) {
    const category = fileCategory({ path, mimeType: mime });
    switch (category) {
      case 'image':
      case 'audio':
      case 'text':
      case 'pdf':
        return category;
      default:
        return 'binary';
    }
  },
};

export function isHtmlPage(name: string, mime?: string): boolean {
  return mime?.split(';')[0]?.trim() === 'text/html' || /\.html?$/i.test(name);
}
