import { listIn, recordIn, textIn, type Stored } from '../kinds/members.ts';
import { compareValue, itemsIn, type Variables } from './values.ts';

/** How far somebody has come. Slides count from 1; progress and score are percentages. */
export interface ProgressQueries {
  slideVisited(index: number): boolean;
  slideCompleted(index: number): boolean;
  chapterVisited(id: string): boolean;
  chapterCompleted(id: string): boolean;
  chapterProgress(chapter: string): number;
  chapterScore(chapter: string): number;
}

/** A tree, as decks have it: its `kind`, and what belongs to that. */
export type DeckCondition = Stored;

/** A condition that nobody here knows never holds. */
export function evaluateCondition(
  condition: DeckCondition,
  variables: Pick<Variables, 'get'>,
  progress?: ProgressQueries,
): boolean {
  const { of, index } = condition;
  const holds = (one: unknown) => evaluateCondition(recordIn(one), variables, progress);
  const text = (name: string, usual = '') => textIn(condition[name], usual);
  const name = text('name');
  const slide = typeof index === 'number' ? index : undefined;
  switch (condition['kind']) {
    case 'var': {
      const list = /^(.*)\.length$/.exec(name)?.[1];
      const value = list === undefined ? variables.get(name) : itemsIn(variables.get(list)).length;
      return compareValue(value, text('cmp', 'eq'), text('value'));
    }
    case 'all':
      return listIn(of).every(holds);
    case 'any':
      return listIn(of).some(holds);
    case 'not':
      return typeof of === 'object' && of !== null && !Array.isArray(of) && !holds(of);
    case 'includes':
      return itemsIn(variables.get(name)).includes(text('value').trim());
    case 'excludes':
      return !itemsIn(variables.get(name)).includes(text('value').trim());
    case 'slideVisited':
      return slide !== undefined && progress?.slideVisited(slide) === true;
    case 'slideCompleted':
      return slide !== undefined && progress?.slideCompleted(slide) === true;
    case 'chapterVisited':
      return text('id') !== '' && progress?.chapterVisited(text('id')) === true;
    case 'chapterCompleted':
      return text('id') !== '' && progress?.chapterCompleted(text('id')) === true;
    case 'anyChapterCompleted':
      return listIn(condition['ids']).some((id) => progress?.chapterCompleted(textIn(id)) === true);
    case 'chapterProgress':
    case 'chapterScore': {
      const chapter = text('chapter');
      const share = progress?.[condition['kind']](chapter) ?? 0;
      return chapter !== '' && compareValue(share, text('cmp', 'ge'), text('value'));
    }
    default:
      return false;
  }
}
