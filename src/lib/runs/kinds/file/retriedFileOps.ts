import type { FeedRow, RowOf } from '../../feedRow.ts';
import type { FileOpCard } from './fileKind.ts';

/** The attempts at a file that a later one stands for; a question of the person begins anew. */
export function retriedFileOps(rows: readonly FeedRow[]): RowOf<'fileop'>[] {
  const folded: RowOf<'fileop'>[] = [];
  const attempts = new Map<string, RowOf<'fileop'>[]>();
  for (const row of rows) {
    if (row.kind === 'user') attempts.clear();
    if (row.kind !== 'fileop') continue;
    const place = `${row.action}\0${normalPathOf(row.path)}`;
    if (isRetried(row)) {
      attempts.set(place, [...(attempts.get(place) ?? []), row]);
    } else if (row.status !== 'action') {
      if (row.status === 'result') folded.push(...(attempts.get(place) ?? []));
      attempts.delete(place);
    }
  }
  return folded;
}

/** The agent is expected to try again what it did to the file. */
function isRetried({ status, pendingHint }: FileOpCard): boolean {
  return status === 'trace' || (status === 'error' && pendingHint !== undefined);
}

/** The same file, however its path is written. */
function normalPathOf(path: string): string {
  const names: string[] = [];
  for (const name of path.replaceAll('\\', '/').split('/')) {
    if (name === '..' && names.length > 0 && names.at(-1) !== '..') names.pop();
    else if (name !== '' && name !== '.') names.push(name);
  }
  return (path.startsWith('/') ? '/' : '') + names.join('/');
}
