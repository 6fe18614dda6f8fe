import type { ToastTone } from '@dovrane/ui';
import type { DownloadArchive } from '#lib/artifacts/downloadArchive.ts';
import { failureReason, memberOf } from '#lib/bridge/failures/failure.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { LibrarySelection } from '../listing.ts';

interface ArchiveDownload {
  ask: (wish: { select: LibrarySelection; locale: string }) => Promise<DownloadArchive>;
  /** Hands the address to the browser, which saves what lies there. */
  go: (address: string) => void;
  say: (text: string, tone: ToastTone) => void;
  /** The names of what the archive says itself. */
  locale: string;
  select: LibrarySelection;
}

/** Fetches the chosen files as one archive. */
export async function downloadArchive(download: ArchiveDownload): Promise<void> {
  const { ask, go, say, locale, select } = download;
  try {
    const { href, files, waiting } = await ask({ select, locale });
    if (waiting) say(translate('library.archiveWaits'), 'info');
    else say(translate('library.archiveStarts', { n: files }), 'good');
    go(href);
  } catch (failure) {
    say(refusalOf(failure), 'bad');
  }
}

function refusalOf(failure: unknown): string {
  switch (failureReason(failure)) {
    case 'archive_too_large': {
      const [n, max] = ['files', 'maxFiles'].map(
        (name) => Number(memberOf(memberOf(failure, 'details'), name)) || 0,
      );
      return translate('library.archiveTooLarge', { n: n ?? 0, max: max ?? 0 });
    }
    case 'archive_empty':
      return translate('library.archiveEmpty');
    default:
      return translate('library.archiveFailed');
  }
}
