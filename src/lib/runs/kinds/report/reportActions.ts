import type { ReportDownload, ReportLabels } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import { proseCopyLabels } from '#lib/loading/proseCopyLabels.ts';
import type { ReportFold } from './reportKind.ts';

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

export function reportLabels(): ReportLabels {
  return {
    drafting: t('chat.report.drafting'),
    writing: t('chat.report.writing'),
    done: t('chat.report.done'),
    stopped: t('chat.report.stopped'),
    failed: t('chat.report.failed'),
    words: (_, n) => t('chat.report.words', { n }),
    cited: (_, n) => t('chat.report.cited', { n }),
    sources: (_, n) => t('chat.report.sources', { n }),
    read: (_, n) => t('chat.report.read', { n }),
    notRead: (_, n) => t('chat.report.notRead', { n }),
    domains: (_, n) => t('chat.report.domains', { n }),
    took: (d) => t('chat.report.took', { d }),
    started: (title) => t('chat.report.started', { title }),
    sourceList: t('chat.report.sourceList'),
    asked: t('chat.report.asked'),
    sourcesMore: (_, n) => t('chat.report.sourcesMore', { n }),
    open: t('chat.report.open'),
    copy: t('chat.report.copy'),
    copied: t('chat.report.copied'),
    download: {
      menu: t('chat.report.download.menu'),
      markdown: t('chat.report.download.markdown'),
      pdf: t('chat.report.download.pdf'),
    },
    fold: { more: t('chat.report.fold.more'), less: t('chat.report.fold.less') },
    prose: proseCopyLabels(),
  };
}
