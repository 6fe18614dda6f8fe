import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { ArtifactMainFile } from '#lib/artifacts/records.ts';
import { fileCategory } from '#lib/core/files/fileCategory.ts';

/** How a file is shown when it is small; null when only its kind is. */
export type PreviewKind = 'image' | 'video' | 'pdf' | 'text' | null;

export type PreviewExcerpt =
  { kind: 'page'; src: string } | { kind: 'text'; text: string; markdown: boolean };

const LONGEST_EXCERPT = 2_000;

export function previewKindOf({ relPath, mimeType }: ArtifactMainFile): PreviewKind {
  const category = fileCategory({ path: relPath, mimeType });
  return category === 'image' || category === 'video' || category === 'pdf' || category === 'text'
    ? category
    : null;
}

export const isMarkdownName = (name: string) => /\.(md|markdown|mdx)$/i.test(name);

/** A picture of a document's first page, or how a text begins; null for whatever cannot be read. */
export async function loadPreviewExcerpt(
  artifactId: string,
  version: number,
  file: ArtifactMainFile,
  kind: PreviewKind,
): Promise<PreviewExcerpt | null> {
  if (kind !== 'pdf' && kind !== 'text') return null;
  try {
    const { relPath } = file;
    const answer = await getBridge().invoke('artifact:readAssetDataUrl', {
      artifactId,
      relPath,
      version,
    });
    if (!answer.ok) return null;
    const bytes = new Uint8Array(await (await fetch(answer.dataUrl)).arrayBuffer());
    if (kind === 'pdf') {
      const { pdfFirstPage } = await import('./pdf/pdfFirstPage.ts');
      const src = await pdfFirstPage(bytes);
      return src === null ? null : { kind: 'page', src };
    }
    const text = new TextDecoder().decode(bytes).slice(0, LONGEST_EXCERPT);
    return text === '' ? null : { kind: 'text', text, markdown: isMarkdownName(relPath) };
  } catch (error) {
    console.warn('[preview]', error);
    return null;
  }
}
