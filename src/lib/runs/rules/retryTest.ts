import type { FileOpCard } from './opCard.ts';

/** The agent is expected to try again what it did to the file. */
export function isRetried({ status, pendingHint }: FileOpCard): boolean {
  return status === 'trace' || (status === 'error' && pendingHint !== undefined);
}

/** The same file, however its path is written. */
export function normalPathOf(path: string): string {
  const names: string[] = [];
  for (const name of path.replaceAll('\\', '/').split('/')) {
    if (name === '..' && names.length > 0 && names.at(-1) !== '..') names.pop();
    else if (name !== '' && name !== '.') names.push(name);
  }
  return (path.startsWith('/') ? '/' : '') + names.join('/');
}
