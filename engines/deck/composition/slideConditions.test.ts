import { expect, it } from 'vitest';
import {
  evaluateSlideCondition,
  type ConditionContext,
  type SlideCondition,
} from './slideConditions.ts';

const context: ConditionContext = {
  currentSlideId: 'hive',
  slides: {
    hive: {
      visited: true,
      elements: { queen: { active: true, completed: true, attempts: 2 }, drone: {} },
    },
    meadow: { visited: true, completed: true },
  },
  chapters: { spring: { visited: true, completed: true, progress: 80, score: 60 } },
  vars: { bees: 12, name: 'Maya', isHome: true, found: ['clover', 'lime'] },
  droppedPayload: 'nectar',
};
const nothing: ConditionContext = { slides: {}, chapters: {}, vars: {} };

it.each<[holds: boolean, condition: SlideCondition, context?: ConditionContext]>([
  [true, { all: [] }],
  [false, { any: [] }],
  [
    false,
    {
      all: [
        { var: 'bees', value: 12 },
        { var: 'bees', value: 13 },
      ],
    },
  ],
  [true, { any: [{ var: 'bees', value: 13 }, { not: { var: 'bees', value: 13 } }] }],
  [false, { not: 'a word' }],
  [false, { not: { var: 'bees', value: 12 }, var: 'bees', value: 12 }],
  [true, { elementActive: 'queen' }],
  [false, { elementCompleted: 'drone' }],
  [true, { elementAttempts: 'queen', op: 'ge', value: 2 }],
  [true, { elementAttempts: 'drone', op: 'eq', value: 0 }],
  [false, { elementAttempts: 'queen', op: 'ge', value: 0 }, nothing],
  [true, { slideVisited: ['hive', 'meadow'] }],
  [false, { slideCompleted: ['hive', 'meadow'] }],
  [false, { slideVisited: [] }],
  [false, { slideVisited: 'constructor' }],
  [true, { chapterVisited: 'spring' }],
  [false, { chapterCompleted: ['spring', 'summer'] }],
  [true, { anyChapterCompleted: ['spring', 'summer'] }],
  [true, { chapterProgress: 'spring', op: 'gt', value: 79 }],
  [true, { chapterScore: 'summer', op: 'eq', value: 0 }],
  [false, { chapterScore: '', op: 'ge', value: 0 }],
  [true, { droppedPayload: ['pollen', 'nectar'] }],
  [false, { droppedPayload: 'pollen' }],
  [false, { droppedPayload: ['nectar'] }, nothing],
  [true, { var: 'isHome', op: 'eq', value: true }],
  [true, { var: 'found.length', op: 'eq', value: 2 }],
  [true, { var: 'name.length', op: 'lt', value: 5 }],
  [true, { var: 'lost.length', op: 'eq', value: 0 }],
  [true, { var: 'found', op: 'includes', value: 'lime' }],
  [false, { var: 'name', op: 'includes', value: 5 }],
  [true, { var: 'name', op: 'excludes', value: 5 }],
  [true, { var: 'bees', op: 'excludes', value: 12 }],
  [false, { var: 'found', op: 'excludes', value: 'clover' }],
  [false, { weather: 'fine' }],
])('says %s of %j', (holds, condition, at = context) => {
  expect(evaluateSlideCondition(condition, at)).toBe(holds);
});
