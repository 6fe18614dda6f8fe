import type { Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';

/** What every list of sections shows. */
export interface Contents {
  lesson: Lesson;
  perSectionMinutes: readonly number[];
  visitedSections: ReadonlySet<number>;
  currentSection: number;
  onSelect: (section: number) => void;
}
