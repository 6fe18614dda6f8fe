/** Files by their name and by their type, in one table for pages and the service. */

const OFFICE = 'application/vnd.openxmlformats-officedocument';
const OPEN_DOCUMENT = 'application/vnd.oasis.opendocument';

/** Where several extensions share a type, the first one names it. */
export const EXTENSION_TO_MIME: Readonly<Record<string, string>> = {
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.gif': 'image/gif',
  '.svg': 'image/svg+xml',
  '.avif': 'image/avif',
  '.heic': 'image/heic',
  '.bmp': 'image/bmp',
  '.tif': 'image/tiff',
  '.tiff': 'image/tiff',
  '.ico': 'image/vnd.microsoft.icon',
  '.pdf': 'application/pdf',
  '.epub': 'application/epub+zip',
  '.rtf': 'application/rtf',
  '.docx': `${OFFICE}.wordprocessingml.document`,
  '.xlsx': `${OFFICE}.spreadsheetml.sheet`,
  '.pptx': `${OFFICE}.presentationml.presentation`,
  '.xltx': `${OFFICE}.spreadsheetml.template`,
  '.xlsm': 'application/vnd.ms-excel.sheet.macroEnabled.12',
  '.doc': 'application/msword',
  '.xls': 'application/vnd.ms-excel',
  '.ppt': 'application/vnd.ms-powerpoint',
  '.odt': `${OPEN_DOCUMENT}.text`,
  '.ods': `${OPEN_DOCUMENT}.spreadsheet`,
  '.odp': `${OPEN_DOCUMENT}.presentation`,
  '.dvp': 'application/vnd.dovrane.dvp+zip',
  '.dvf': 'application/vnd.dovrane.dvf+zip',
  '.md': 'text/markdown',
  '.markdown': 'text/markdown',
  '.mdx': 'text/markdown',
  '.txt': 'text/plain',
  '.vtt': 'text/vtt',
  '.log': 'text/plain',
  '.ini': 'text/plain',
  '.conf': 'text/plain',
  '.env': 'text/plain',
  '.toml': 'application/toml',
  '.html': 'text/html',
  '.htm': 'text/html',
  '.css': 'text/css',
  '.scss': 'text/x-scss',
  '.csv': 'text/csv',
  '.tsv': 'text/tab-separated-values',
  '.json': 'application/json',
  '.map': 'application/json',
  '.webmanifest': 'application/manifest+json',
  '.jsonld': 'application/ld+json',
  '.jsonl': 'application/jsonl',
  '.xml': 'application/xml',
  '.yaml': 'application/yaml',
  '.yml': 'application/yaml',
  '.js': 'text/javascript',
  '.mjs': 'text/javascript',
  '.jsx': 'text/javascript',
  // Types that browsers would take for films and programs are shown as the text that they are.
  '.ts': 'text/x-typescript',
  '.tsx': 'text/x-typescript',
  '.py': 'text/x-python',
  '.rb': 'text/x-ruby',
  '.go': 'text/x-go',
  '.rs': 'text/x-rust',
  '.java': 'text/x-java',
  '.c': 'text/x-c',
  '.h': 'text/x-c',
  '.cpp': 'text/x-c++',
  '.sh': 'text/x-shellscript',
  '.sql': 'text/x-sql',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
  '.ogg': 'audio/ogg',
  '.oga': 'audio/ogg',
  '.m4a': 'audio/mp4',
  '.flac': 'audio/flac',
  '.opus': 'audio/ogg',
  '.aac': 'audio/aac',
  '.webm': 'video/webm',
  '.mp4': 'video/mp4',
  '.mov': 'video/quicktime',
  '.mkv': 'video/x-matroska',
  '.avi': 'video/x-msvideo',
  '.zip': 'application/zip',
  '.tar': 'application/x-tar',
  '.gz': 'application/gzip',
  '.tgz': 'application/gzip',
  '.rar': 'application/vnd.rar',
  '.7z': 'application/x-7z-compressed',
  '.glb': 'model/gltf-binary',
  '.gltf': 'model/gltf+json',
  '.woff2': 'font/woff2',
  '.woff': 'font/woff',
  '.ttf': 'font/ttf',
  '.otf': 'font/otf',
  '.wasm': 'application/wasm',
};

/** Other names for the same types. */
const ALIASES: Readonly<Record<string, string>> = {
  'image/jpg': 'image/jpeg',
  'image/pjpeg': 'image/jpeg',
  'audio/x-wav': 'audio/wav',
  'audio/wave': 'audio/wav',
  'audio/mp3': 'audio/mpeg',
  'application/x-zip-compressed': 'application/zip',
  'text/xml': 'application/xml',
  'application/javascript': 'text/javascript',
  'application/x-javascript': 'text/javascript',
  'text/yaml': 'application/yaml',
  'application/x-yaml': 'application/yaml',
  'image/x-icon': 'image/vnd.microsoft.icon',
  'audio/opus': 'audio/ogg',
  'audio/x-m4a': 'audio/mp4',
};

const MEDIA_TYPE_LABELS: Readonly<Record<string, string>> = {
  jpg: 'JPEG',
  png: 'PNG',
  webp: 'WebP',
  gif: 'GIF',
  svg: 'SVG',
  avif: 'AVIF',
  heic: 'HEIC',
  bmp: 'BMP',
  tif: 'TIFF',
  ico: 'ICO',
  pdf: 'PDF',
  epub: 'EPUB',
  rtf: 'RTF',
  odt: 'ODT',
  md: 'Markdown',
  txt: 'TXT',
  html: 'HTML',
  css: 'CSS',
  csv: 'CSV',
  tsv: 'TSV',
  json: 'JSON',
  jsonld: 'JSON-LD',
  jsonl: 'JSON Lines',
  xml: 'XML',
  yaml: 'YAML',
  mp3: 'MP3',
  wav: 'WAV',
  ogg: 'Ogg',
  m4a: 'M4A',
  flac: 'FLAC',
  opus: 'Opus',
  aac: 'AAC',
  webm: 'WebM',
  mp4: 'MP4',
  mov: 'QuickTime',
  mkv: 'Matroska',
  zip: 'ZIP',
  tar: 'TAR',
  gz: 'gzip',
  rar: 'RAR',
  '7z': '7z',
};

const firstExtensions = new Map<string, string>();
for (const [extension, type] of Object.entries(EXTENSION_TO_MIME)) {
  if (!firstExtensions.has(type)) firstExtensions.set(type, extension.slice(1));
}
firstExtensions.set('audio/webm', 'webm');

/** Takes an extension with or without its dot. */
export function mimeOfExtension(extension: string): string | null {
  const name = extension.toLowerCase().replace(/^\.?/, '.');
  return Object.hasOwn(EXTENSION_TO_MIME, name) ? (EXTENSION_TO_MIME[name] ?? null) : null;
}

export function extensionOfPath(path: string): string | null {
  const name = path.slice(path.lastIndexOf('/') + 1);
  const dot = name.lastIndexOf('.');
  return dot > 0 ? name.slice(dot + 1).toLowerCase() : null;
}

export function mimeOfPath(path: string): string | null {
  const extension = extensionOfPath(path);
  return extension === null ? null : mimeOfExtension(extension);
}

/** What a file is sent as, whatever its name. */
export const sentTypeOf = (path: string) => mimeOfPath(path) ?? 'application/octet-stream';

/** The types of extensions that are known to be in the table. */
export function mediaTypesOf(extensions: readonly string[]): ReadonlyMap<string, string> {
  return new Map(
    extensions.map((extension) => {
      const type = mimeOfExtension(extension);
      if (type === null) throw new Error(`mediaTypesOf: ${extension} is not in EXTENSION_TO_MIME`);
      return [extension, type] as const;
    }),
  );
}

/** The type alone, under its usual name. */
export function normalizeMime(type: string | null | undefined): string | null {
  const bare = (type ?? '').split(';')[0]?.trim().toLowerCase() || null;
  return bare !== null && Object.hasOwn(ALIASES, bare) ? (ALIASES[bare] ?? null) : bare;
}

export function extensionOfMime(type: string | null | undefined): string | null {
  return firstExtensions.get(normalizeMime(type) ?? '') ?? null;
}

/** How people call a type, such as “PDF”. */
export function mediaTypeLabel(type: string | null | undefined): string | null {
  const extension = extensionOfMime(type) ?? '';
  return Object.hasOwn(MEDIA_TYPE_LABELS, extension)
    ? (MEDIA_TYPE_LABELS[extension] ?? null)
    : null;
}
