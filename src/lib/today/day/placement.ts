/** What stands on the page; null for a block that doesn't. */
export interface Blocks {
  now: 'act' | 'line' | null;
  allDone: boolean;
  /** The rows to do, and how many titles stand among them. */
  todo: { rows: number; titles: number } | null;
  hasWeek: boolean;
  goals: number | null;
  agenda: { rows: number; more: boolean } | null;
  waiting: number | null;
}

export interface Heights {
  main: number;
  goals: number;
  agenda: number;
  waiting: number;
}

export interface Placement {
  waitingInMain: boolean;
  goalsInRail: boolean;
}

const HEADING = 56;
const ROW = 60;
const TITLE = 32;
const LINK = 44;
export const MOST_WAITING = 3;

const rowsHeight = (rows: number, extra = 0) => HEADING + rows * ROW + extra;

/** How high the blocks are, as far as one can tell before they are drawn. */
export function columnEstimate(blocks: Blocks): Heights {
  const { now, allDone, todo, hasWeek, goals, agenda, waiting } = blocks;
  const card = now === 'act' ? 160 : now === 'line' ? 80 : 0;
  return {
    main:
      card +
      (allDone ? 112 : 0) +
      (todo ? rowsHeight(todo.rows, todo.titles * TITLE) : 0) +
      (hasWeek ? rowsHeight(0) : 0),
    goals: goals === null ? 0 : rowsHeight(Math.max(1, goals)),
    agenda: agenda ? rowsHeight(agenda.rows, agenda.more ? LINK : 0) : 0,
    waiting:
      waiting === null
        ? 0
        : rowsHeight(Math.min(waiting, MOST_WAITING), waiting > MOST_WAITING ? LINK : 0),
  };
}

/** In the order in which they are liked: the main column belongs to what is to be done. */
const CHOICES: readonly Placement[] = [
  { waitingInMain: false, goalsInRail: true },
  { waitingInMain: false, goalsInRail: false },
  { waitingInMain: true, goalsInRail: true },
  { waitingInMain: true, goalsInRail: false },
];

/** Keeps the page short: no column gets a row longer than it has to. */
export function placeBlocks({ main, goals, agenda, waiting }: Heights): Placement {
  const longer = ({ waitingInMain, goalsInRail }: Placement) =>
    Math.max(
      main + (waitingInMain ? waiting : 0) + (goalsInRail ? 0 : goals),
      agenda + (waitingInMain ? 0 : waiting) + (goalsInRail ? goals : 0),
    );
  return CHOICES.reduce((best, choice) => (longer(choice) + ROW < longer(best) ? choice : best));
}
