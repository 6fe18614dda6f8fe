import type { IconDefinition } from '@dovrane/ui/icons/definition.ts';
import { captureZone, code, comment, reload, text } from '@dovrane/ui/icons/roles.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { LoadedHost } from '#lib/files/stageControls.ts';
import type { PanelAct } from './panelAct.ts';

/** What can be done with a web page, beside the conversation as well as on a page of its own. */

type Do = () => void;

export const reloadPageAct = (t: Translate, onclick: Do): PanelAct => ({
  label: t('artifactPanel.reloadPage'),
  icon: reload,
  tool: true,
  onclick,
});

export const viewCodeAct = (t: Translate, onclick: Do): PanelAct => ({
  label: t('artifactPanel.viewCode'),
  icon: code,
  tool: true,
  onclick,
});

export const editTextAct = (t: Translate, checked: boolean, onclick: Do): PanelAct => ({
  label: t('artifactPanel.editText'),
  icon: text,
  tool: true,
  checked,
  onclick,
});

/** Each stands in the menu as long as it is allowed. */
export const pageHostsActs = (t: Translate, hosts: readonly LoadedHost[]): PanelAct[] => {
  const items = hosts.map(({ host, takeBack }) => ({
    label: host,
    checked: true,
    multiple: true,
    onclick: takeBack,
  }));
  return items.length > 0 ? [{ label: t('artifactPanel.pageHosts'), items }] : [];
};

export const pinnedToolAct = (
  label: string,
  icon: IconDefinition,
  checked: boolean,
  onclick: Do,
): PanelAct => ({ label, icon, tool: true, pinned: true, checked, onclick });

export const commentZoneAct = (t: Translate, picking: boolean, onclick: Do) =>
  pinnedToolAct(t('artifactPanel.commentZone'), captureZone, picking, onclick);

/** Picking a place to comment, and all comments. */
export const pageCommentActs = (
  t: Translate,
  { picking, open, pick, toggle }: { picking: boolean; open: boolean; pick: Do; toggle: Do },
): PanelAct[] => [
  commentZoneAct(t, picking, pick),
  pinnedToolAct(t('artifactPanel.comments'), comment, open, toggle),
];
