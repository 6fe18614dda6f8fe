import type { Act } from '@dovrane/ui';
import { assistant, play } from '@dovrane/ui/icons/roles.ts';
import { exportItems } from '#lib/artifacts/exportAs.ts';
import type { ExportFormat } from '#lib/artifacts/exports.ts';
import type { StageAbilities } from '#lib/artifacts/viewerChrome.ts';
import { t } from '#lib/core/translate.svelte.ts';

/** Panes that stand beside a lesson. */
export interface BesideLesson {
  isOpen(pane: 'assistant' | 'links'): boolean;
  toggle(pane: 'assistant' | 'links'): void;
}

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
  beside?: BesideLesson | undefined;
  /** Makes a post of the blog of it; left out for those who have none. */
  onPublish?: (() => void) | undefined;
  onPreview(): void;
}

/** What a lesson adds to the bar above it. */
export const lessonChrome = (
  state: LessonChromeState,
): Pick<StageAbilities, 'acts' | 'more' | 'primary'> => ({
  acts: [fileMenu(state), ...paneAct(state, 'assistant', { icon: assistant, compact: true })],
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
    ...paneAct(state, 'links', { multiple: true }),
    { label: t('lessonActs.help'), onclick: () => state.onHelp() },
  ],
  primary: { label: t('lessonActs.preview'), icon: play, onclick: () => state.onPreview() },
});

const paneAct = (
  { beside }: LessonChromeState,
  pane: 'assistant' | 'links',
  look: Partial<Act>,
): Act[] =>
  beside
    ? [
        {
          ...look,
          label: t(`lessonActs.${pane}`),
          checked: beside.isOpen(pane),
          onclick: () => beside.toggle(pane),
        },
      ]
    : [];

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
      ...(state.onPublish
        ? [{ label: t('lessonActs.publish'), separator: true, onclick: state.onPublish }]
        : []),
    ],
  };
}
