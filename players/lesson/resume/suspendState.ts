import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';

/** How far somebody has come in a lesson. */
export interface SuspendState {
  v: 1;
  /** In the order in which they were first opened. */
  visitedSections: readonly number[];
  currentSection: number;
  /** Pixels, by section. */
  scroll?: Stored;
  /** Seconds, by film or sound. */
  media?: Stored;
  surveys?: Stored;
}

export const NOT_BEGUN: SuspendState = { v: 1, visitedSections: [], currentSection: 0 };

const MAPS = ['scroll', 'media', 'surveys'] as const;

export const isEmpty = (state: SuspendState): boolean =>
  state.visitedSections.length === 0 &&
  state.currentSection === 0 &&
  MAPS.every((map) => state[map] === undefined);

const isNumber = (value: unknown) => typeof value === 'number';

export function readSuspendState(stored: unknown): SuspendState {
  const { visitedSections: visited, currentSection: current, ...own } = recordIn(stored);
  const maps = MAPS.filter((map) => typeof own[map] === 'object' && own[map] !== null);
  return {
    v: 1,
    visitedSections: Array.isArray(visited) ? visited.filter(isNumber) : [],
    currentSection: isNumber(current) ? current : 0,
    ...Object.fromEntries(maps.map((map) => [map, recordIn(own[map])])),
  };
}
