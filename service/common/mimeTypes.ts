import { getMimeType, mimes } from 'hono/utils/mime';

/** What agents write beside the usual files of the web. */
const OTHERS = {
  md: 'text/markdown',
  ts: 'text/plain',
  py: 'text/plain',
  sh: 'text/plain',
  sql: 'text/plain',
  log: 'text/plain',
  yml: 'text/yaml',
  yaml: 'text/yaml',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
};

/** What a file is, by its name. */
export function mimeTypeOf(path: string): string {
  const type = getMimeType(path.toLowerCase(), { ...mimes, ...OTHERS });
  return type?.split(';')[0] ?? 'application/octet-stream';
}
