import { comment, download, history, pin, play, share } from '@dovrane/ui/icons/roles.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { LoadedHost, StageControls } from '#lib/files/stageControls.ts';
import { actCategory, convertTargets } from '../../convertTargets.ts';
import { artifactKindOf } from '../../kinds.ts';
import {
  editTextAct,
  pageCommentActs,
  pageHostsActs,
  reloadPageAct,
  viewCodeAct,
} from './pageActs.ts';
import type { PanelAct } from './panelAct.ts';

export interface PanelActState {
  kind: string;
  primaryFile: string | null;
  versionsOpen: boolean;
  commentsOpen: boolean;
  /** Whether it stands among the person's pinned things, where it can. */
  pinned?: boolean | undefined;
  /** Whether a place to comment is being picked, on a page where that can be done. */
  pagePicking?: boolean | undefined;
  /** Whether the text of a page is being edited, where that can be done. */
  pageText?: boolean | undefined;
  /** From where else a page may load. */
  pageHosts?: readonly LoadedHost[];
  /** Added by whoever shows the panel. */
  host?: readonly PanelAct[] | undefined;
  /** What the view offers. */
  stage?: StageControls | null | undefined;
}

/** What the panel can do; an act that nobody carries out is not offered. */
export interface PanelActHandlers {
  toggleVersions?(): void;
  toggleComments?(): void;
  togglePin?(): void;
  pickZone?(): void;
  reloadPage?(): void;
  editText?(): void;
  viewCode?(): void;
  /** Starts the film or the recording. */
  play?(): void;
  share?(): void;
  /** Saves the main file. */
  download?(): void;
}

/** All that can be done with what the panel shows. The main act of a view comes before that of the kind. */
export function panelActsFor(
  state: PanelActState,
  t: Translate,
  handlers: PanelActHandlers,
): PanelAct[] {
  const { tools = [], primary, secondary = [] } = state.stage ?? {};
  const first = tools.map((act) => ({ ...act, tool: true }));
  const acts = kindActs(state, t, handlers);
  if (!primary) return [...first, ...acts, ...secondary];
  const demoted = acts.map((act) => (act.primary ? asTool(act) : act));
  const items = acts.flatMap((act) => (act.primary ? (act.items ?? []) : []));
  return [...first, ...demoted, ...items, ...secondary, { ...primary, primary: true }];
}

const asTool = (act: PanelAct): PanelAct => ({
  ...act,
  primary: false,
  tool: true,
  // Sharing stands beside the main act, and never folds.
  pinned: true,
  items: undefined,
});

function kindActs(state: PanelActState, t: Translate, handlers: PanelActHandlers): PanelAct[] {
  const { kind, primaryFile, pageText, pageHosts = [], host = [] } = state;
  const { reloadPage, viewCode, editText } = handlers;
  const isPage = kind === 'html';
  return [
    ...(isPage && reloadPage ? [reloadPageAct(t, reloadPage)] : []),
    ...playAct(kind, t, handlers),
    ...(isPage && viewCode && primaryFile ? [viewCodeAct(t, viewCode)] : []),
    ...(isPage && editText && pageText !== undefined ? [editTextAct(t, pageText, editText)] : []),
    ...commentActs(state, t, handlers),
    ...versionsAct(state, t, handlers),
    ...pinAct(state, t, handlers),
    ...host,
    ...pageHostsActs(t, pageHosts),
    ...shareAct(state, t, handlers),
  ];
}

function versionsAct(
  { versionsOpen: checked }: PanelActState,
  t: Translate,
  { toggleVersions: onclick }: PanelActHandlers,
): PanelAct[] {
  return onclick ? [{ label: t('common.versions'), icon: history, checked, onclick }] : [];
}

function pinAct(
  { pinned: checked }: PanelActState,
  t: Translate,
  { togglePin: onclick }: PanelActHandlers,
): PanelAct[] {
  if (checked === undefined || !onclick) return [];
  return [{ label: t('common.pin'), icon: pin, checked, onclick }];
}

function playAct(kind: string, t: Translate, { play: onclick }: PanelActHandlers): PanelAct[] {
  if (!onclick || actCategory(kind, null) !== 'media') return [];
  const label = t(kind === 'video' ? 'artifactPanel.watch' : 'artifactPanel.listen');
  return [{ label, icon: play, tool: true, onclick }];
}

function commentActs(
  { kind, commentsOpen, pagePicking, host }: PanelActState,
  t: Translate,
  { toggleComments: toggle, pickZone: pick }: PanelActHandlers,
): PanelAct[] {
  if (!toggle) return [];
  if (pagePicking !== undefined && pick) {
    return pageCommentActs(t, { picking: pagePicking, open: commentsOpen, pick, toggle });
  }
  const label = t('artifactPanel.comments');
  if (artifactKindOf(kind)?.hasOwnComments || host?.some((act) => act.label === label)) return [];
  return [{ label, icon: comment, checked: commentsOpen, onclick: toggle }];
}

/** The main act is sharing, with other ways in its menu. Who cannot share can save the file. */
function shareAct(
  { kind, primaryFile }: PanelActState,
  t: Translate,
  handlers: PanelActHandlers,
): PanelAct[] {
  const category = actCategory(kind, primaryFile);
  const isFile = primaryFile !== null && artifactKindOf(kind)?.download === 'file';
  const save = isFile && handlers.download;
  const saving = save ? [{ label: t('common.download'), icon: download, onclick: save }] : [];
  if (!handlers.share) return saving.map((act) => ({ ...act, tool: true }));
  const converting = convertTargets(category, primaryFile).map((format, at) => ({
    label: t(format),
    heading: at === 0 ? t('artifactPanel.exportTo') : undefined,
    disabled: true,
    reason: t('artifactPanel.convertSoon'),
  }));
  const main = {
    label: t('artifactPanel.share'),
    icon: share,
    primary: true,
    onclick: handlers.share,
  };
  const items = [...saving, ...converting];
  return [items.length > 0 ? { ...main, items, menuLabel: t('artifactPanel.shareOptions') } : main];
}
