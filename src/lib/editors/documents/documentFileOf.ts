/** The file that a document is: an office file before a text. */
export function documentFileOf(files: readonly { relPath: string }[]): string | null {
  const ending = (pattern: RegExp) => files.find(({ relPath }) => pattern.test(relPath))?.relPath;
  return ending(/\.docx$/i) ?? ending(/\.(md|markdown)$/i) ?? null;
}
