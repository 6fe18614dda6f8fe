import type { GoalTrack } from '@dovrane/engines/goals/records.ts';
import {
  audio,
  chrono,
  recurring,
  review,
  revision,
  stats,
  todo,
} from '@dovrane/ui/icons/roles.ts';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import {
  checkpointsHref,
  revisionSessionHref,
  revisionOfTrackHref,
} from '#lib/core/routes/revision.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { RowAction } from '../blocks/rowAction.ts';
import type { DayItem, DayItemKind } from '../channels.ts';

const ICONS: Readonly<Record<DayItemKind, IconSource>> = {
  cards: revision,
  test: review,
  habit: recurring,
  step: todo,
  measure: stats,
  piece: audio,
  training: chrono,
};

export const iconOf = ({ kind }: DayItem): IconSource => ICONS[kind];

/** Something is to be noted that needs more than a tap. */
export interface Logging {
  track: GoalTrack;
  itemId: string | undefined;
  /** What was pressed for it. */
  anchor: HTMLElement;
}

interface Acts {
  t: Translate;
  /** Tracks of which something is on its way. */
  busy: ReadonlySet<string>;
  logHabit: (track: GoalTrack) => void;
  log: (logging: Logging) => void;
}

/** Undefined for what is done, and for what belongs to a track that could not be read. */
export function actionOf(
  { kind, when, itemId }: DayItem,
  track: GoalTrack | undefined,
  { t, busy, logHabit, log }: Acts,
): RowAction | undefined {
  if (when === 'done') return undefined;
  if (kind === 'cards')
    return {
      label: t('today.act.cards'),
      href: track ? revisionOfTrackHref(track.id) : revisionSessionHref(),
    };
  if (kind === 'test') return { label: t('today.act.test'), href: checkpointsHref() };
  if (!track) return undefined;
  if (kind === 'habit')
    return {
      label: t('today.act.habit'),
      busy: busy.has(track.id),
      onClick: () => logHabit(track),
    };
  return {
    label: t(kind === 'step' ? 'today.act.step' : 'today.act.log'),
    busy: false,
    onClick: (anchor) => log({ track, itemId, anchor }),
  };
}
