import type { Act } from '@dovrane/ui/acts/act.ts';
import { pin, play as playIcon } from '@dovrane/ui/icons/roles.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { StageControls } from '#lib/files/stageControls.ts';
import { actCategory, convertTargets } from '../../convertTargets.ts';

export interface PanelActState {
  kind: string;
  primaryFile: string | null;
  /** Whether it stands among the person's pinned things, where it can. */
  pinned?: boolean | undefined;
  /** Added by whoever shows the panel. */
  host?: readonly Act[] | undefined;
  /** What the viewer of its file offers. */
  stage?: StageControls | null | undefined;
}

/** What the panel can do; an act that nobody carries out is not offered. */
export interface PanelActHandlers {
  togglePin?(): void;
  /** Starts the film or the recording. */
  play?(): void;
}

/** What can be done with what the panel shows, beside what the bars of all things have. */
export function panelActsFor(
  { kind, primaryFile, pinned, host = [], stage }: PanelActState,
  t: Translate,
  { togglePin, play }: PanelActHandlers,
): { acts: Act[]; more: Act[] } {
  const { tools = [], secondary = [] } = stage ?? {};
  const category = actCategory(kind, primaryFile);
  /** A phone has them in its menu. */
  const tool = { compact: true, from: 28 };
  const playing = {
    label: t(kind === 'video' ? 'artifactPanel.watch' : 'artifactPanel.listen'),
    icon: playIcon,
    ...tool,
    onclick: play,
  };
  const converting = convertTargets(category, primaryFile).map((format, at) => ({
    label: t(format),
    heading: at === 0 ? t('artifactPanel.exportTo') : undefined,
    disabled: true,
    reason: t('artifactPanel.convertSoon'),
  }));
  return {
    acts: [
      ...tools.map((act) => ({ ...act, ...tool })),
      ...(play && category === 'media' ? [playing] : []),
    ],
    more: [
      ...(togglePin && pinned !== undefined
        ? [{ label: t('common.pin'), icon: pin, checked: pinned, onclick: togglePin }]
        : []),
      ...host,
      ...secondary,
      ...converting,
    ],
  };
}
