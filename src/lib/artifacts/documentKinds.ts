import { effectiveMime, fileCategory, type FileCategory } from '#lib/core/files/fileCategory.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import { ARTIFACT_KIND_LABELS } from './kinds.ts';

/** How the file of a document is shown where it is small. */
export type DocumentPreviewKind =
  'pdf' | 'presentation' | 'word' | 'spreadsheet' | 'text' | 'image' | 'handedOver';

const PREVIEWS: Readonly<Partial<Record<FileCategory, DocumentPreviewKind>>> = {
  pdf: 'pdf',
  presentation: 'presentation',
  wordDocument: 'word',
  spreadsheet: 'spreadsheet',
  text: 'text',
  image: 'image',
};

export function documentPreviewKind(path: string): DocumentPreviewKind {
  return PREVIEWS[fileCategory({ path })] ?? 'handedOver';
}

/** Whether a document is of a kind that nobody can show here. */
export function isHandedOverDocument({
  kind,
  file,
}: {
  kind: string;
  file: string | null;
}): boolean {
  return kind === 'document' && file !== null && documentPreviewKind(file) === 'handedOver';
}

const OFFICE = 'application/vnd.openxmlformats-officedocument.spreadsheetml';
const OPEN_DOCUMENT = 'application/vnd.oasis.opendocument';

export const SPREADSHEET_MIMES: ReadonlySet<string> = new Set([
  'text/csv',
  'text/tab-separated-values',
  'application/vnd.ms-excel',
  `${OFFICE}.sheet`,
  'application/vnd.ms-excel.sheet.macroEnabled.12',
  `${OFFICE}.template`,
  'application/vnd.ms-excel.template.macroEnabled.12',
  `${OPEN_DOCUMENT}.spreadsheet`,
]);
const PRESENTATION_MIMES: ReadonlySet<string> = new Set([
  'application/vnd.ms-powerpoint',
  `${OPEN_DOCUMENT}.presentation`,
]);
const WORD_MIMES: ReadonlySet<string> = new Set(['application/msword', `${OPEN_DOCUMENT}.text`]);

const BY_CATEGORY: Readonly<Partial<Record<FileCategory, PlainTextKey>>> = {
  pdf: 'attachments.kind.pdf',
  presentation: 'common.presentation',
  image: 'common.image',
  video: 'common.video',
  audio: 'common.audio',
  binary: 'common.file',
};

/** What a thing is called; documents are called after their file, where its name is known. */
export function artifactKindLabelKey(kind: string, file?: string | null): PlainTextKey | null {
  const own = ARTIFACT_KIND_LABELS.get(kind) ?? null;
  if (kind !== 'document' || !file) return own;
  const mime = effectiveMime({ path: file });
  if (SPREADSHEET_MIMES.has(mime)) return 'attachments.kind.spreadsheet';
  if (PRESENTATION_MIMES.has(mime)) return 'common.presentation';
  if (WORD_MIMES.has(mime)) return own;
  return BY_CATEGORY[fileCategory({ path: file })] ?? own;
}
