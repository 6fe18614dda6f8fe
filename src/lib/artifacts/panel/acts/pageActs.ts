import type { Act } from '@dovrane/ui/acts/act.ts';
import { captureZone, code, reload, text } from '@dovrane/ui/icons/roles.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { LoadedHost } from '../../webPage/outside/pageHosts.svelte.ts';

/** What can be done with a web page, beside the conversation as well as on a page of its own. */

type Do = () => void;

export const reloadPageAct = (t: Translate, onclick: Do): Act => ({
  label: t('artifactPanel.reloadPage'),
  icon: reload,
  compact: true,
  onclick,
});

export const viewCodeAct = (t: Translate, onclick: Do): Act => ({
  label: t('artifactPanel.viewCode'),
  icon: code,
  compact: true,
  onclick,
});

export const editTextAct = (t: Translate, checked: boolean, onclick: Do): Act => ({
  label: t('artifactPanel.editText'),
  icon: text,
  compact: true,
  checked,
  onclick,
});

/** Each stands in the menu as long as it is allowed. */
export const pageHostsActs = (t: Translate, hosts: readonly LoadedHost[]): Act[] => {
  const items = hosts.map(({ host, takeBack }) => ({
    label: host,
    checked: true,
    multiple: true,
    onclick: takeBack,
  }));
  return items.length > 0 ? [{ label: t('artifactPanel.pageHosts'), items }] : [];
};

/** Picks what a comment is about. */
export const commentZoneAct = (t: Translate, checked: boolean, onclick: Do): Act => ({
  label: t('artifactPanel.commentZone'),
  icon: captureZone,
  compact: true,
  pinned: true,
  checked,
  onclick,
});
