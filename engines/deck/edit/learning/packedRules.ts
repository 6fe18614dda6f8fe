import type { LearningRecord } from '../../read/learningLayer.ts';

/** A rule with one action, as forms hand it in. */
export interface ElearningRule {
  /** A block, the link of a shape or a chapter; "" for the whole deck. */
  target: string;
  trigger: string;
  action: string;
  arg: string;
  value: string;
  /** Conditions stand between U+001E, and their parts between U+001F. */
  cond: string;
}

export const FIELD = '\u001f';
export const RECORD = '\u001e';
/** Comes first where one condition is enough. */
export const ANY = '@any';

/** As players read it. */
export const ruleOf = ({ target, trigger, action, arg, value, cond }: ElearningRule) => ({
  trigger,
  target,
  conditions: conditionsOf(cond),
  actions: [actionOf(action, arg, value)],
});

/** The member that an argument is, of actions that no form has. */
const ARGUMENTS: ReadonlyMap<string, string> = new Map([
  ['setVar', 'name'],
  ['varsToggle', 'name'],
  ['varsReset', 'name'],
  ['varsPush', 'name'],
  ['varsRemove', 'name'],
  ['goToSlideId', 'id'],
]);

/** What a rule does. Actions can also have the names that players know. */
export function actionOf(action: string, arg: string, value: string): LearningRecord {
  const [first = '', second = ''] = value.split(FIELD);
  switch (action) {
    case 'add':
    case 'sub':
    case 'assign':
    case 'mul':
      return { kind: 'setVar', name: arg, op: action, value };
    case 'goto':
      return { kind: 'goToSlide', index: Number(value) || 0 };
    case 'nextSlide':
    case 'prevSlide':
      return { kind: action };
    case 'goToChapter':
      return { kind: action, id: value };
    case 'show':
    case 'hide':
    case 'enable':
    case 'disable':
      return { kind: action, target: arg };
    case 'completed':
      return { kind: 'markCompleted', target: arg };
    case 'flash':
      return { kind: 'flashElement', target: arg, color: first, ...counted('durationMs', second) };
    case 'shake':
      return { kind: 'shakeElement', target: arg, intensity: value };
    case 'burst':
      return { kind: 'burstParticles', target: arg, color: first, ...counted('count', second) };
    case 'sound':
      return { kind: 'playSound', sound: arg };
    case 'openUrl':
      return { kind: action, url: value, newTab: arg === '1' };
    default:
      return { kind: action, [ARGUMENTS.get(action) ?? 'target']: arg, value };
  }
}

/** Left out, players take their own. */
const counted = (name: string, text: string) => (Number(text) > 0 ? { [name]: Number(text) } : {});

function conditionsOf(text: string): LearningRecord[] {
  const records = text === '' ? [] : text.split(RECORD);
  if (records[0] !== ANY) return records.map(conditionOf);
  return [{ kind: 'any', of: records.slice(1).map(conditionOf) }];
}

function conditionOf(text: string): LearningRecord {
  if (text.startsWith('!')) return { kind: 'not', of: conditionOf(text.slice(1)) };
  const [name = '', second = '', third = '', value = ''] = text.split(FIELD);
  const kind = name.slice(1);
  switch (name) {
    case '@chapterCompleted':
    case '@chapterVisited':
      return { kind, id: second };
    case '@chapterProgress':
    case '@chapterScore':
      return { kind, chapter: second, cmp: third, value };
    case '@anyChapterCompleted':
      return { kind, ids: second.split(',').flatMap((id) => id.trim() || []) };
    case '@slideVisited':
    case '@slideCompleted':
      return { kind, index: Number(second) };
    default:
      return { kind: 'var', name, cmp: second, value: third };
  }
}
