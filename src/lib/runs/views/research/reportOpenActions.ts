import type { ReportDownload } from '@dovrane/ui';
import { threadFileAssetPath } from '#lib/loading/viewers/openThreadFile.ts';
import type { ReportFold } from '../../rules/eventRecords.ts';

interface Openers {
  /** The page runs in a browser, which follows addresses and saves files by itself. */
  web: boolean;
  threadId: string | undefined;
  open: (path: string) => void;
}

export interface ReportOpenActions {
  onopen?: () => void;
  openHref?: string;
  downloads?: readonly ReportDownload[];
}

/** What can be done with the file of a report; nothing before it has one. */
export function reportOpenActions(
  { path, state }: Pick<ReportFold, 'path' | 'state'>,
  { web, threadId, open }: Openers,
): ReportOpenActions {
  if (path === undefined || state === 'writing') return {};
  const onopen = () => open(path);
  if (!web || threadId === undefined || path.startsWith('/')) return { onopen };
  const filename = path.split('/').at(-1) ?? path;
  try {
    const href = threadFileAssetPath(threadId, path, '?download=1');
    const openHref = threadFileAssetPath(threadId, path);
    return { onopen, openHref, downloads: [{ format: 'markdown', href, filename }] };
  } catch {
    return {}; // It leads out of the workspace, where nothing can be fetched.
  }
}
