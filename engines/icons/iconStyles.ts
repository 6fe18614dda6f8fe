import type { IconProvider } from './outlines.ts';

export interface IconStyle {
  provider: IconProvider;
  /** Of icons that are drawn in strokes, on a grid of 24. */
  strokeWidth: number;
  /** Its own icons for what an icon stands for. */
  icons?: Readonly<Record<string, string>>;
}

const STROKES: IconStyle = { provider: 'lucide', strokeWidth: 2 };

/** How each theme draws icons. */
export const ICON_STYLES: Readonly<Record<string, IconStyle>> = {
  academic: {
    provider: 'tabler',
    strokeWidth: 1.7,
    icons: {
      chapter: 'book-open',
      key_point: 'sparkles',
      step: 'arrow-right',
      summary: 'notes',
      quiz: 'circle-help',
      trophy: 'award',
      agenda: 'map',
      statistics: 'chart-bar',
      certificate: 'certificate',
      call_to_action: 'arrow-right',
      timeline_event: 'timeline-event',
      definition: 'book-2',
      quote: 'quote',
      bullet: 'point',
    },
  },
  almanac: STROKES,
  arcade: STROKES,
  archive: STROKES,
  bauhaus: STROKES,
  blog: STROKES,
  boardGame: STROKES,
  botanical: STROKES,
  brutalist: STROKES,
  corporate: {
    ...STROKES,
    icons: {
      chapter: 'briefcase',
      key_point: 'target',
      step: 'arrow-right',
      summary: 'clipboard-check',
      quiz: 'clipboard-list',
      trophy: 'award',
      agenda: 'list-checks',
      statistics: 'trending-up',
      certificate: 'badge-check',
      call_to_action: 'mail',
    },
  },
  creative: {
    provider: 'phosphor',
    strokeWidth: 2.25,
    icons: {
      chapter: 'sparkles',
      key_point: 'gem',
      step: 'zap',
      summary: 'party-popper',
      quiz: 'brain',
      trophy: 'crown',
      agenda: 'map',
      statistics: 'pie-chart',
      certificate: 'medal',
      call_to_action: 'rocket',
    },
  },
  dark: {
    ...STROKES,
    icons: {
      chapter: 'terminal',
      key_point: 'cpu',
      step: 'arrow-right-circle',
      summary: 'shield-check',
      quiz: 'scan',
      trophy: 'shield',
      agenda: 'terminal-square',
      statistics: 'activity',
      certificate: 'shield-check',
      call_to_action: 'send',
    },
  },
  dovrane: STROKES,
  editorial: STROKES,
  federal: STROKES,
  memo: STROKES,
  midnight: STROKES,
  minimal: {
    provider: 'tabler',
    strokeWidth: 1.5,
    icons: {
      chapter: 'hash',
      key_point: 'minus',
      step: 'chevron-right',
      summary: 'check',
      quiz: 'circle-help',
      trophy: 'check-circle',
      agenda: 'list',
      statistics: 'bar-chart',
      certificate: 'check-square',
      call_to_action: 'arrow-right',
    },
  },
  nature: {
    provider: 'phosphor',
    strokeWidth: 2.25,
    icons: {
      chapter: 'leaf',
      key_point: 'flower-2',
      step: 'sprout',
      summary: 'tree-pine',
      quiz: 'search',
      trophy: 'sun',
      agenda: 'map-pin',
      statistics: 'mountain',
      certificate: 'leaf',
      call_to_action: 'sunrise',
    },
  },
  playful: {
    provider: 'fontawesome',
    strokeWidth: 2.5,
    icons: {
      chapter: 'rocket',
      key_point: 'star',
      step: 'footprints',
      summary: 'trophy',
      quiz: 'puzzle',
      trophy: 'crown',
      agenda: 'compass',
      statistics: 'bar-chart-big',
      certificate: 'medal',
      call_to_action: 'party-popper',
    },
  },
  risograph: STROKES,
  sienna: {
    provider: 'phosphor',
    strokeWidth: 1.25,
    icons: {
      chapter: 'book-open',
      key_point: 'asterisk',
      step: 'arrow-right',
      summary: 'list-bullets',
      quiz: 'question',
      trophy: 'seal-check',
      agenda: 'list',
      statistics: 'chart-line',
      certificate: 'diploma',
      call_to_action: 'arrow-up-right',
      definition: 'book',
      quote: 'quotes',
      bullet: 'minus',
    },
  },
  training: {
    provider: 'lucide',
    strokeWidth: 2.1,
    icons: {
      chapter: 'presentation',
      key_point: 'target',
      step: 'clipboard-check',
      summary: 'list-checks',
      quiz: 'clipboard-list',
      trophy: 'award',
      agenda: 'list-checks',
      statistics: 'bar-chart-3',
      certificate: 'badge-check',
      call_to_action: 'send',
      timeline_event: 'calendar-days',
      drag_drop: 'move',
      matching: 'git-compare-arrows',
      ranking: 'list-ordered',
    },
  },
};

/** Themes that nobody knows draw in strokes. */
export const iconStyleOf = (theme: string): IconStyle =>
  (Object.hasOwn(ICON_STYLES, theme) ? ICON_STYLES[theme] : undefined) ?? STROKES;
