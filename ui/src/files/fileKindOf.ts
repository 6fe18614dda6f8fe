/*
 * Sorts a file into one of a fixed set of kinds from whatever is known of it. Four word lists,
 * written by kind for easy reading, are turned once into maps from word to kind, and each question
 * is then a chain of lookups that ends at the first hit. A fact that is missing or not listed
 * passes the question on to the next one, and "unknown" closes the chain.
 */
import { extensionOf } from './fileName.ts';

/** `html`, `scene` and `package` are known only to callers: no name or type says so. */
export type FileKind = 'html' | 'scene' | 'package' | RecognisedKind;

type RecognisedKind =
  | 'lesson'
  | 'slides'
  | 'flow'
  | 'course'
  | 'doc'
  | 'pdf'
  | 'sheet'
  | 'graphic'
  | 'data'
  | 'code'
  | 'image'
  | 'video'
  | 'audio'
  | 'model3d'
  | 'archive'
  | 'unknown';

/** What is known of a file; `role` is the part that it plays in the product. */
export interface FileFacts {
  /**
   * May be a whole path: only its last part is looked at.
   */
  name?: string | undefined;
  mime?: string | undefined;
  /**
   * Compared exactly, letter case included, unlike the MIME type and the name.
   */
  role?: string | undefined;
}

/** The kind of a file: by its role, else by its MIME type, else by its name. */
export function fileKindOf({ name, mime, role }: FileFacts): RecognisedKind {
  // The maps answer undefined for a word they lack, even for one like "constructor" that a plain
  // object would inherit; `??` then moves on.
  return (
    ROLES.get(role ?? '') ??
    kindOfMime(mime ?? '') ??
    EXTENSIONS.get(extensionOf(name ?? '')) ??
    'unknown'
  );
}

function kindOfMime(mime: string): RecognisedKind | undefined {
  // Drops parameters: "Text/Markdown; charset=utf-8" becomes "text/markdown".
  const type = (mime.split(';')[0] ?? '').trim().toLowerCase();
  // The exact type goes first, so "text/csv" is a sheet although the family "text/" means doc.
  // Without a slash, `indexOf` gives -1 and the slice is empty, which matches no family.
  return MIME_TYPES.get(type) ?? MIME_FAMILIES.get(type.slice(0, type.indexOf('/') + 1));
}

const ROLES = table({
  lesson: ['scorm_package', 'scorm_lesson_package', 'lesson', 'lesson_block'],
  slides: ['scorm_slide_package', 'dvp_presentation_package', 'slide_deck', 'slides'],
  flow: ['learning_flow_package'],
  course: ['course', 'curriculum'],
});

const MIME_TYPES = table({
  pdf: ['application/pdf'],
  data: ['application/json', 'application/xml', 'text/xml'],
  archive: ['application/zip', 'application/x-zip-compressed'],
  sheet: [
    'text/csv',
    'text/tab-separated-values',
    'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
    'application/vnd.ms-excel',
    'application/vnd.oasis.opendocument.spreadsheet',
  ],
  code: ['text/html'],
  course: ['application/epub+zip'],
  doc: [
    'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
    'application/msword',
    'application/vnd.oasis.opendocument.text',
  ],
  slides: [
    'application/vnd.dovrane.dvp+zip',
    'application/vnd.openxmlformats-officedocument.presentationml.presentation',
    'application/vnd.ms-powerpoint',
    'application/vnd.oasis.opendocument.presentation',
  ],
});

/**
 * Keys keep their slash, because the lookup cuts the type just after it.
 */
const MIME_FAMILIES = table({
  image: ['image/'],
  video: ['video/'],
  audio: ['audio/'],
  model3d: ['model/'],
  doc: ['text/'],
});

/**
 * Written in lower case and without the dot, as `extensionOf` returns them. Only the last
 * extension counts, so "a.tar.gz" is found under "gz".
 */
const EXTENSIONS = table({
  doc: ['md', 'markdown', 'txt', 'log', 'rtf', 'doc', 'docx', 'odt'],
  pdf: ['pdf'],
  sheet: ['xls', 'xlsx', 'ods', 'csv', 'tsv'],
  slides: ['ppt', 'pptx', 'odp', 'dvp'],
  flow: ['dvf'],
  graphic: ['dvg'],
  data: ['json', 'jsonl', 'ndjson', 'yaml', 'yml', 'xml', 'toml'],
  code: ['html', 'htm', 'css', 'js', 'ts', 'tsx', 'jsx', 'py', 'rs', 'go', 'sh', 'sql'],
  image: ['png', 'jpg', 'jpeg', 'gif', 'webp', 'svg', 'avif', 'heic'],
  video: ['mp4', 'mov', 'webm', 'mkv', 'avi'],
  audio: ['mp3', 'wav', 'm4a', 'ogg', 'flac'],
  model3d: ['glb', 'gltf'],
  archive: ['zip', 'tar', 'gz', 'tgz', 'rar', '7z'],
  course: ['epub'],
});

/**
 * Being a function declaration, it can be called by the constants above it.
 */
function table(
  words: Partial<Record<RecognisedKind, readonly string[]>>,
): ReadonlyMap<string, RecognisedKind> {
  const kinds = Object.keys(words) as RecognisedKind[];
  // Should a word stand under two kinds, the later one would win.
  return new Map(kinds.flatMap((kind) => (words[kind] ?? []).map((word) => [word, kind] as const)));
}
