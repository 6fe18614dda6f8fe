import { recordIn } from '@dovrane/engines/lessons/kinds/members.ts';

/** Learners are brought back to a section by its id, so one that is there keeps its own; a new one gets one that is free. */
export function idOfSection(sections: readonly unknown[], index: number): string {
  const ids = sections.map((one) => String(recordIn(one)['id'] ?? ''));
  const own = ids[index];
  if (own) return own;
  let number = index + 1;
  while (ids.includes(`s${number}`)) number += 1;
  return `s${number}`;
}
