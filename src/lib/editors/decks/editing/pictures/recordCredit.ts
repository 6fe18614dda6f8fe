import type { PresentationEditor } from '../presentationEditor.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import type { ImageHit } from './imageHit.ts';

/** Names whoever made a picture in the notes of its slide, below what stands there by then. */
export function recordCredit(
  editor: Pick<PresentationEditor, 'notes' | 'setNotes'>,
  t: EditorTranslator,
  { title, creator, license, source, provider }: ImageHit,
): void {
  if (!creator && !license && !source) return;
  const credit = t('pnlImageCredit', {
    title,
    creator: creator || t('pnlUnknownAuthor'),
    license: (license || t('pnlLicenceFree')).toUpperCase(),
  });
  const line = `${[credit, source].filter(Boolean).join(' · ')} (${provider})`;
  editor.setNotes([editor.notes(), line].filter(Boolean).join('\n'));
}
