import type { LeaveLabels, PageLabels, ReportLabels } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';
import { proseLabels } from '../proseLabels.ts';

/** The words of searches and readings on the web. */
export function searchCardLabels(): PageLabels {
  return {
    round: (n) => t('chat.webCrawl.searchRound', { n }),
    results: (_, n) => t('chat.webCrawl.searchResults', { n }),
    read: (_, n) => t('chat.webCrawl.searchRead', { n }),
    notRead: (_, n) => t('chat.webCrawl.searchNotRead', { n }),
    more: (_, n) => t('chat.webCrawl.searchMore', { n }),
    less: t('chat.webCrawl.searchLess'),
    reading: t('chat.webCrawl.searchReading'),
    states: {
      read: t('chat.webCrawl.pageRead'),
      notRead: t('chat.webCrawl.pageNotRead'),
      reading: t('chat.webCrawl.pageReading'),
      waiting: t('chat.webCrawl.pageWaiting'),
    },
    unread: {
      not_found: t('chat.webCrawl.unreadNotFound'),
      challenged: t('chat.webCrawl.unreadChallenged'),
      empty: t('chat.webCrawl.unreadEmpty'),
      timed_out: t('chat.webCrawl.unreadTimedOut'),
    },
  };
}

/** Asks before a link leads out of the product. */
export function leaveLabels(): LeaveLabels {
  return {
    title: t('chat.webCrawl.leaveTitle'),
    body: t('chat.webCrawl.leaveBody'),
    go: t('chat.webCrawl.leaveGo'),
    stay: t('chat.webCrawl.leaveStay'),
    closeLabel: t('common.close'),
  };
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
    prose: proseLabels(),
  };
}
