import type { FeedRow } from '../../feedRow.ts';
import type { AssistantRow } from './assistantKind.ts';

/** Which of several answers to one question is shown; `shown` counts from 0. */
export interface VariantSwitcher {
  group: string;
  shown: number;
  count: number;
}

export interface AnswerVariants {
  /** By the id of the answer that is shown. */
  switchers: ReadonlyMap<string, VariantSwitcher>;
  /** The ids of the others. */
  hidden: ReadonlySet<string>;
}

/** Of several answers to a question the newest is shown, or the one that the person `chose`. */
export function answerVariants(
  rows: Iterable<FeedRow>,
  chosen: ReadonlyMap<string, number>,
): AnswerVariants {
  const groups = new Map<string, AssistantRow[]>();
  for (const row of rows) {
    if (row.kind !== 'assistant' || row.variantGroup === undefined) continue;
    const group = groups.get(row.variantGroup);
    if (group) group.push(row);
    else groups.set(row.variantGroup, [row]);
  }
  const switchers = new Map<string, VariantSwitcher>();
  const hidden = new Set<string>();
  for (const [group, answers] of groups) {
    if (answers.length < 2) continue;
    const last = answers.length - 1;
    const shown = Math.min(chosen.get(group) ?? last, last);
    for (const [place, { id }] of answers.entries()) {
      if (place === shown) switchers.set(id, { group, shown, count: answers.length });
      else hidden.add(id);
    }
  }
  return { switchers, hidden };
}
