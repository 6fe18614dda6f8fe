import { textLanguageOf } from '@dovrane/ui/files/textLanguageOf.ts';
import { mimeOfExtension } from './mediaTypes.ts';

/** What a file holds, as far as its type and its name tell. */
export type FileCategory =
  | 'audio'
  | 'video'
  | 'image'
  | 'pdf'
  | 'presentation'
  | 'wordDocument'
  | 'spreadsheet'
  | 'text'
  | 'binary';

/** What is known of a file; the first of its names counts, and `target` may be an address. */
export interface NamedFile {
  mimeType?: string | undefined;
  path?: string | undefined;
  name?: string | undefined;
  target?: string | undefined;
}

const UNKNOWN = 'application/octet-stream';
const OFFICE = 'application/vnd.openxmlformats-officedocument';

const OF_MIME = new Map<string, FileCategory>([
  ['application/pdf', 'pdf'],
  [`${OFFICE}.presentationml.presentation`, 'presentation'],
  [`${OFFICE}.wordprocessingml.document`, 'wordDocument'],
  [`${OFFICE}.spreadsheetml.sheet`, 'spreadsheet'],
  ['application/json', 'text'],
  ['application/xml', 'text'],
]);
const OF_FAMILY = new Map<string, FileCategory>([
  ['audio', 'audio'],
  ['video', 'video'],
  ['image', 'image'],
  ['text', 'text'],
]);

const TEXT_EXTENSIONS: ReadonlySet<string> = new Set(
  (
    'txt log csv tsv json yml yaml xml html htm md markdown mdx ini conf toml env sh js ts tsx jsx ' +
    'py rb go rs java cpp c h css scss sql'
  ).split(' '),
);

/** The type that a file was given, or else that of its name. */
export function effectiveMime(file: NamedFile): string {
  const given = file.mimeType?.trim() ?? '';
  if (given !== '' && given !== UNKNOWN) return given;
  const types = namesOf(file).map((name) => mimeOfExtension(extensionOf(name)));
  return types.find((type) => type !== null) ?? UNKNOWN;
}

export function fileCategory(file: NamedFile): FileCategory {
  const mime = effectiveMime(file);
  const category = OF_FAMILY.get(mime.split('/')[0] ?? '') ?? OF_MIME.get(mime);
  if (category) return category;
  const isText = namesOf(file).some(
    (name) => textLanguageOf(name) !== null || TEXT_EXTENSIONS.has(extensionOf(name)),
  );
  return isText ? 'text' : 'binary';
}

/** A name may be "Chart #2.png" as it stands, or be followed by what an address asks for. */
function namesOf({ path, name, target }: NamedFile): string[] {
  const given = path || name || target || '';
  return [given, given.replace(/[?#].*$/s, '')];
}

const extensionOf = (name: string) => /\.([^.]*)$/.exec(name)?.[1]?.toLowerCase() ?? '';
