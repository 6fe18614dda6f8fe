import { downloadFrom } from '#lib/core/downloadBytes.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { exportUrl } from '../exports.ts';
import {
  commentZoneAct,
  editTextAct,
  pageHostsActs,
  reloadPageAct,
  viewCodeAct,
} from '../panel/acts/pageActs.ts';
import type { StageAbilities } from '../viewerChrome.ts';
import { linkCopyFeedback } from './linkCopier.ts';
import type { OpenPage } from './openPage.svelte.ts';
import type { PageHosts } from './outside/pageHosts.svelte.ts';

interface Shown {
  artifactId: string;
  /** An older one, which is only read. */
  version?: number | null;
  canWrite: boolean;
  hosts: PageHosts;
  /** What sharing copies, where that isn't the address of the window. */
  address?: string;
}

/** What stands in the bar above a web page, besides what all have. */
export function pageChrome(
  { acts, comments, text, codeOpen, saving, copied, copier }: OpenPage,
  { artifactId, version, canWrite, hosts, address }: Shown,
): StageAbilities {
  /** In their places from the beginning: what stands beside them would move away from the pointer. */
  const textAct = {
    ...editTextAct(t, text.on, acts.editText),
    reason: text.page ? undefined : t('common.loading'),
  };
  const zoneAct = {
    ...commentZoneAct(t, comments.picking, acts.pickZone),
    reason: comments.isReady ? undefined : t('common.loading'),
  };
  const writing = [
    { ...viewCodeAct(t, acts.viewCode), checked: codeOpen },
    ...(canWrite ? [textAct] : []),
    zoneAct,
  ];
  return {
    acts: [reloadPageAct(t, acts.reloadPage), ...(typeof version === 'number' ? [] : writing)],
    more: canWrite ? pageHostsActs(t, hosts.loaded) : [],
    download: () => void downloadFrom(exportUrl(artifactId, null, version), ''),
    sharing: {
      onclick: () => void copier.copy(address),
      ...linkCopyFeedback(copied, currentLocale()),
    },
    anchors: comments.resolver,
    saveStatus: saving && { state: saving },
  };
}
