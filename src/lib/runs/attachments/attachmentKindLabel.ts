import { fileKindOf } from '@dovrane/ui/files/fileKindOf.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { placeOf, type AttachmentItem } from './attachmentItem.ts';

interface Rule {
  key: PlainTextKey;
  extensions?: RegExp;
  mime?: RegExp;
  role?: RegExp;
}

/** The first that fits a file names it. */
const RULES: readonly Rule[] = [
  { key: 'artifactPage.kind.dvg', extensions: /^dvg$/ },
  { key: 'attachments.kind.pdf', mime: /pdf/, extensions: /^pdf$/ },
  {
    key: 'attachments.kind.document',
    mime: /^text\/markdown$|officedocument\.wordprocessingml/,
    extensions: /^(md|markdown|mdx|docx?)$/,
  },
  { key: 'attachments.kind.spreadsheet', mime: /spreadsheetml/, extensions: /^xlsx?$/ },
  { key: 'attachments.kind.presentation', mime: /presentationml/, extensions: /^pptx?$/ },
  { key: 'common.image', mime: /^image\// },
  { key: 'attachments.video', mime: /^video\// },
  { key: 'attachments.audio', mime: /^audio\// },
  {
    key: 'attachments.dvpPresentation',
    role: /^dvp_presentation_package$/,
    mime: /^application\/vnd\.dovrane\.dvp\+zip$/,
    extensions: /^dvp$/,
  },
  {
    key: 'attachments.dvfLesson',
    role: /^learning_flow_package$/,
    mime: /^application\/vnd\.dovrane\.dvf\+zip$/,
    extensions: /^dvf$/,
  },
  { key: 'attachments.scormSlide', role: /^(scorm_slide_package|lesson_slide)$/ },
  { key: 'attachments.scormLesson', role: /^scorm_lesson_package$/ },
  { key: 'attachments.kind.spreadsheet', mime: /\/csv/, extensions: /^csv$/ },
  { key: 'attachments.kind.data', extensions: /^json$/ },
  { key: 'attachments.kind.webPage', extensions: /^html?$/ },
  { key: 'attachments.kind.text', mime: /^text\/plain$/, extensions: /^txt$/ },
];

/** Of a file that an answer names by its path, nobody says the type. */
const BY_NAME: ReadonlyMap<string, PlainTextKey> = new Map([
  ['image', 'common.image'],
  ['video', 'attachments.video'],
  ['audio', 'attachments.audio'],
]);

/** What a file is, in a word. */
export function attachmentKindLabel(item: AttachmentItem): string {
  const extension = /\.([^./\\]+)$/.exec(placeOf(item))?.[1]?.toLowerCase() ?? '';
  const { mimeType = '', role = '' } = item;
  const rule = RULES.find(
    ({ extensions, mime, role: part }) =>
      extensions?.test(extension) || mime?.test(mimeType) || part?.test(role),
  );
  return t(rule?.key ?? BY_NAME.get(fileKindOf({ name: placeOf(item) })) ?? 'common.file');
}

export function isGraphic(item: AttachmentItem): boolean {
  return /\.dvg$/i.test(placeOf(item));
}
