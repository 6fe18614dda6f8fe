/** The last part of a path, whichever slash its system uses, in lower case. */
export function fileNameOf(path: string): string {
  return (path.split(/[/\\]/).at(-1) ?? '').toLowerCase();
}

/** What follows the last dot; a name that only begins with one has no extension. */
export function extensionOf(path: string): string {
  const name = fileNameOf(path);
  const dot = name.lastIndexOf('.');
  return dot > 0 ? name.slice(dot + 1) : '';
}
