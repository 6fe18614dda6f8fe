/** Real files write the names of parts with backslashes, other cases and escapes: all these mean the same part. */
export function partKey(name: string): string {
  return decoded(name).replaceAll('\\', '/').replace(/^\/+/, '').toLowerCase();
}

function decoded(name: string): string {
  try {
    return name.includes('%') ? decodeURIComponent(name) : name;
  } catch {
    return name;
  }
}

/** Where the relationships of a part stand; those of the package belong to ''. */
export function relationshipsOf(part: string): string {
  const slash = part.lastIndexOf('/') + 1;
  return `${part.slice(0, slash)}_rels/${part.slice(slash)}.rels`;
}

/** The name of the part that a relationship of another one leads to. */
export function resolveTarget(from: string, target: string): string {
  const clean = target.replaceAll('\\', '/').replace(/[#?].*$/, '');
  const names = clean.startsWith('/') ? [] : from.split('/').slice(0, -1);
  for (const name of clean.split('/')) {
    if (name === '..') names.pop();
    else if (name !== '' && name !== '.') names.push(name);
  }
  return names.join('/');
}

/** How a relationship of one part names another: from the package's root, which needs no counting of folders. */
export const targetOf = (part: string): string => `/${part}`;
