import { diffArrays } from 'diff';

/** Some tokens of a list, and what stands in their place; an insertion has as many as none. */
export interface Change {
  from: number;
  gone: readonly string[];
  put: readonly string[];
}

/** With more changes than that, comparing takes too long, and the whole counts as one. */
const MOST_CHANGES = 4000;

export function changesOf(from: readonly string[], to: readonly string[]): Change[] {
  const parts = diffArrays([...from], [...to], { maxEditLength: MOST_CHANGES });
  if (!parts) return [{ from: 0, gone: from, put: to }];
  const changes: Change[] = [];
  let at = 0;
  for (const { added, removed, value } of parts) {
    const last = changes.at(-1);
    const touches = last && last.from + last.gone.length === at;
    if (removed) changes.push({ from: at, gone: value, put: [] });
    else if (added && touches) last.put = value;
    else if (added) changes.push({ from: at, gone: [], put: value });
    if (!added) at += value.length;
  }
  return changes;
}
