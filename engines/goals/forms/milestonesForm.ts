import type { TrackBody } from '../trackBody.ts';

export interface StepRow {
  /** Of a step that exists already. */
  key?: string;
  label: string;
  due: string;
  how: string;
}
export interface MilestonesForm {
  steps: StepRow[];
}
export type MilestoneProblem =
  'noStep' | 'dueMissing' | 'labelMissing' | 'beforeToday' | 'afterDeadline';

export const emptyStep = (): StepRow => ({ label: '', due: '', how: '' });

const isNamed = ({ label }: StepRow) => label.trim() !== '';

/** Rows in which nothing stands count for nothing. */
export function milestoneProblems(
  { steps }: MilestonesForm,
  deadline: string | null,
  today: string | null,
): MilestoneProblem[] {
  const counted = steps.filter((step) => isNamed(step) || step.due !== '');
  const found: Record<MilestoneProblem, boolean> = {
    noStep: counted.length === 0,
    dueMissing: counted.some(({ due }) => due === ''),
    labelMissing: counted.some((step) => !isNamed(step)),
    beforeToday: counted.some(({ due }) => isBefore(due, today)),
    afterDeadline: counted.some(({ due }) => isAfter(due, deadline)),
  };
  return PROBLEMS.filter((problem) => found[problem]);
}

const PROBLEMS = [
  'noStep',
  'dueMissing',
  'labelMissing',
  'beforeToday',
  'afterDeadline',
] as const satisfies MilestoneProblem[];

/** Whether the day of a row can't be right as it stands. */
export const isDueWrong = (
  step: StepRow,
  deadline: string | null,
  today: string | null,
): boolean =>
  step.due === '' ? isNamed(step) : isBefore(step.due, today) || isAfter(step.due, deadline);

const isBefore = (due: string, today: string | null) => today !== null && due !== '' && due < today;
const isAfter = (due: string, deadline: string | null) => deadline !== null && due > deadline;

export function milestonesBody(
  name: string,
  form: MilestonesForm,
  deadline: string | null,
  today: string,
): Extract<TrackBody, { method: 'milestones' }> | null {
  if (milestoneProblems(form, deadline, today).length > 0) return null;
  return {
    method: 'milestones',
    name,
    items: form.steps.filter(isNamed).map(({ label, due, how }) => ({
      label: label.trim(),
      planned: { due, ...(how.trim() && { how: how.trim() }) },
    })),
  };
}
