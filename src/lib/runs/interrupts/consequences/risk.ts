/*
 * Words the two risky kinds of operation, a loss and an intrusion, as a title and as lines below
 * it. isRisk narrows the operation first. The title and the lines complement each other: a single
 * lost thing is named in the title, while several are only counted there and named one by one in
 * riskLines.
 */
import type { Operation, RiskOperation } from '#lib/bridge/interrupts/operations.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

export function isRisk(operation: Operation | undefined): operation is RiskOperation {
  return operation?.kind === 'loss' || operation?.kind === 'intrusion';
}

/** What an agent asks that has read what others wrote: "Delete “thesis.md”". */
export function riskTitle(risk: RiskOperation, t: Translate): string {
  if (risk.kind === 'intrusion') return t('interrupt.risk.change', { name: risk.name });
  // An empty list has no first thing and falls through to the count, with n = 0.
  const [first, ...others] = risk.things;
  if (first && others.length === 0) return lossTitle(first, t);
  return t('interrupt.risk.several', { n: risk.things.length });
}

export function riskLines(risk: RiskOperation, t: Translate): string[] {
  if (risk.kind === 'intrusion') {
    const { owner } = risk;
    const whose =
      owner === null ? t('interrupt.risk.everybody') : t('interrupt.risk.owner', { owner });
    return [whose, t('interrupt.risk.holds')];
  }
  const { things } = risk;
  const some = (how: Loss['how']) => things.some((thing) => thing.how === how);
  // One deleted thing gives just the line for deletions, as the title already names it. One
  // deleted and one overwritten give two titles and then that line.
  return [
    ...(things.length > 1 ? things.map((thing) => lossTitle(thing, t)) : []),
    ...(things.length === 1 && some('overwrite') ? [t('interrupt.risk.lost')] : []),
    ...(some('delete') ? [t('interrupt.risk.kept')] : []),
  ];
}

type Loss = Extract<RiskOperation, { kind: 'loss' }>['things'][number];

const lossTitle = ({ name, how }: Loss, t: Translate): string =>
  how === 'delete'
    ? t('interrupt.consequence.title.delete', { name })
    : t('interrupt.risk.overwrite', { name });
