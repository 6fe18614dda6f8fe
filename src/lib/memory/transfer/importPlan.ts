import type { ImportPlan, PlanKind } from '../channels.ts';

export const MEMORY_IMPORT_MAX_BYTES = 4 * 1024 * 1024;

export const MEMORY_EXPORT_FORMATS = [
  {
    format: 'markdown-files',
    labelKey: 'memory.transfer.perMemory',
    hintKey: 'memory.transfer.perMemoryHint',
  },
  {
    format: 'by-scope',
    labelKey: 'memory.transfer.perScope',
    hintKey: 'memory.transfer.perScopeHint',
  },
] as const;

export type PlanEntry = ImportPlan['entries'][number];

/** Whether a person may have it imported; the first two kinds are, unless they say otherwise. */
const CHOSEN: Partial<Record<PlanKind, boolean>> = { create: true, update: true, conflict: false };

export const isSelectable = ({ kind }: PlanEntry): boolean => kind in CHOSEN;

export const usualSelection = ({ entries }: ImportPlan): ReadonlySet<string> =>
  new Set(entries.filter(({ kind }) => CHOSEN[kind]).map(({ key }) => key));

export function planTone(kind: PlanKind) {
  if (kind === 'refused') return 'bad';
  if (kind === 'conflict') return 'warn';
  return kind === 'unchanged' ? 'neutral' : 'good';
}
