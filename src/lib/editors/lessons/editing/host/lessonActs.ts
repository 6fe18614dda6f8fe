import type { Act } from '@dovrane/ui';
import { play } from '@dovrane/ui/icons/roles.ts';
import { exportItems } from '#lib/artifacts/exportAs.ts';
import type { ExportFormat } from '#lib/artifacts/exports.ts';
import type { StageAbilities } from '#lib/artifacts/viewerChrome.ts';
import { t } from '#lib/core/translate.svelte.ts';

/** What an open lesson can do, and what is chosen in it. */
export interface LessonChromeState {
  readOnly: boolean;
  /** Learners go on by a button, and see one section at a time. */
  elearning: boolean;
  /** The writing area is dark, whatever the page is. */
  isDark: boolean;
  onNew(): void;
  /** Takes in a .dvf file. */
  onOpen(): void;
  /** Saves one. */
  onSave(): void;
  onExport(format: ExportFormat): void;
  onThemeToggle(): void;
  onMode(elearning: boolean): void;
  onHelp(): void;
  onPreview(): void;
}

/** What a lesson adds to the bar above it. */
export const lessonChrome = (
  state: LessonChromeState,
): Pick<StageAbilities, 'acts' | 'more' | 'primary'> => ({
  acts: [fileMenu(state)],
  more: [
    {
      label: t('lessonActs.look'),
      checked: state.isDark,
      multiple: true,
      onclick: () => state.onThemeToggle(),
    },
    ...(state.readOnly
      ? []
      : [
          {
            label: t('lessonActs.steps'),
            checked: state.elearning,
            multiple: true,
            onclick: () => state.onMode(!state.elearning),
          },
        ]),
    { label: t('lessonActs.help'), onclick: () => state.onHelp() },
  ],
  primary: { label: t('lessonActs.preview'), icon: play, onclick: () => state.onPreview() },
});

function fileMenu(state: LessonChromeState): Act {
  const opening = [
    { label: t('lessonActs.new'), onclick: () => state.onNew() },
    { label: t('lessonActs.open'), onclick: () => state.onOpen() },
  ];
  const heading = { heading: t('lessonActs.take'), separator: !state.readOnly };
  return {
    label: t('lessonActs.file'),
    keep: true,
    // Before the preview shrinks to its icon.
    from: 44,
    items: [
      ...(state.readOnly ? [] : opening),
      { label: t('lessonActs.dvf'), ...heading, onclick: () => state.onSave() },
      ...exportItems('dvf', (format) => state.onExport(format)),
    ],
  };
}
