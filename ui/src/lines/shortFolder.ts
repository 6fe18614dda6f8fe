/** The last folder of a path, with a sign that there are more above it; empty at the top. */
export function shortFolder(folder: string): string {
  const parts = folder.split('/').filter(Boolean);
  const last = parts.at(-1);
  if (last === undefined) return '';
  return parts.length > 1 ? `…/${last}/` : `${last}/`;
}

/** The whole path of a name in a folder, as written. */
export function fullPath(folder: string | undefined, name: string): string {
  return folder ? `${folder.replace(/\/+$/, '')}/${name}` : name;
}
