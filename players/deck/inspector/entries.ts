import type { PlayNews } from '@dovrane/engines/lessons/playing/playNews.ts';

/** What has happened, in milliseconds since the play began. */
export type LogEntry = PlayNews & { id: number; at: number; enterCount?: number };

export const shortId = (id: string): string =>
  id === '' ? '—' : id.length > 12 ? `${id.slice(0, 8)}…` : id;

export function valueText(value: unknown): string {
  if (value === undefined) return '—';
  return Array.isArray(value) ? `[${value.join(', ')}]` : String(value);
}

export function valueType(value: unknown): 'null' | 'number' | 'boolean' | 'array' | 'string' {
  if (value === null) return 'null';
  if (Array.isArray(value)) return 'array';
  if (typeof value === 'number') return 'number';
  return typeof value === 'boolean' ? 'boolean' : 'string';
}

/** One line of the log, also what it is searched by. */
export function summaryOf(entry: LogEntry, titleOf: (slide: number) => string): string {
  switch (entry.kind) {
    case 'var_changed':
      return `${entry.name}: ${valueText(entry.before)} → ${valueText(entry.after)}`;
    case 'slide_enter': {
      const first = entry.firstEnter ? ' · first' : '';
      return `slide ${titleOf(entry.slide)} (×${entry.enterCount ?? 1}${first})`;
    }
    case 'slide_complete':
      return `slide ${titleOf(entry.slide)} (first complete)`;
    case 'chapter_complete':
      return `chapter ${shortId(entry.chapterId)} (first)`;
    case 'trigger_fired': {
      const owner = entry.ownerId === '' ? '' : ` on ${shortId(entry.ownerId)}`;
      return `${entry.source}:${entry.trigger}${owner}`;
    }
    case 'action_fired':
      return [entry.type, entry.summary].filter(Boolean).join(' — ');
  }
}
