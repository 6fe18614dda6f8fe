import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { flagIn, listIn, recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import {
  actionNames,
  newCondition,
  newRuleForm,
  OPERATIONS,
  type RuleCondition,
  type RuleForm,
} from './ruleForm.ts';

const LENGTH = '.length';

/** Nothing for one that the form has no row for. */
export function decodeCondition(condition: unknown): RuleCondition | null {
  const outer = recordIn(condition);
  const not = outer['kind'] === 'not';
  const inner = not ? recordIn(outer['of']) : outer;
  const text = (name: string) => textIn(inner[name]);
  const kind = text('kind');
  const row = { ...newCondition(), not, kind };
  const cmp = text('cmp') || row.cmp;
  switch (kind) {
    case 'var': {
      const name = text('name');
      const len = name.endsWith(LENGTH);
      const own = len ? name.slice(0, -LENGTH.length) : name;
      return { ...row, var: own, len, cmp, value: text('value') };
    }
    case 'chapterCompleted':
    case 'chapterVisited':
      return { ...row, chapter: text('id') };
    case 'chapterProgress':
    case 'chapterScore':
      return { ...row, chapter: text('chapter'), cmp, value: text('value') };
    case 'anyChapterCompleted':
      return { ...row, value: listIn(inner['ids']).map(String).join(',') };
    case 'slideVisited':
    case 'slideCompleted':
      return { ...row, slide: text('index') };
    default:
      return null;
  }
}

export interface DecodedConditions {
  mode: 'all' | 'any';
  rows: RuleCondition[];
  on: boolean;
}

export function decodeConditions(conditions: unknown): DecodedConditions | null {
  const all = listIn(conditions);
  if (all.length === 0) return { mode: 'all', rows: [newCondition()], on: false };
  const { kind, of } = recordIn(all[0]);
  const group = all.length === 1 && (kind === 'all' || kind === 'any') ? kind : undefined;
  const rows = (group ? listIn(of) : all).map(decodeCondition);
  const known = rows.filter((row) => row !== null);
  if (known.length === 0 || known.length < rows.length) return null;
  return { mode: group ?? 'all', rows: known, on: true };
}

/** Why the form cannot edit a rule; "" when it can. */
export function explainUneditableRule(
  rule: LearningRecord,
  t: EditorTranslator,
  triggers: readonly { value: string }[],
): string {
  const actions = listIn(rule['actions']).map(recordIn);
  const [action = {}] = actions;
  const [kind, trigger] = [textIn(action['kind']), textIn(rule['trigger'])];
  if (rule['timed']) return t('pnlWhyTimed');
  if (actions.length !== 1) return t('pnlWhyManyActions');
  const op = operationOf(action);
  if (kind === 'setVar' ? !OPERATIONS.includes(op) : !actionNames.has(kind)) {
    return t('pnlWhyActionUnknown', { kind: kind === 'setVar' ? `${kind} ${op}` : kind });
  }
  if (!triggers.some(({ value }) => value === trigger)) {
    return t('pnlWhyTriggerUnknown', { kind: trigger });
  }
  return decodeConditions(rule['conditions']) ? '' : t('pnlWhyConditionUnknown');
}

/** What players do where nothing is said. */
const operationOf = (action: LearningRecord) => textIn(action['op']) || 'assign';

/** A rule of the deck, to be edited. It must be one that the form has words for. */
export function openRule(rule: LearningRecord): RuleForm {
  const conditions = decodeConditions(rule['conditions']);
  return {
    ...newRuleForm(),
    trigger: textIn(rule['trigger']),
    target: textIn(rule['target']),
    ...actionIn(recordIn(listIn(rule['actions'])[0])),
    ...(conditions && {
      condOn: conditions.on,
      condMode: conditions.mode,
      conds: conditions.rows,
    }),
  };
}

function actionIn(stored: LearningRecord): Partial<RuleForm> & { action: string } {
  const text = (name: string) => textIn(stored[name]);
  const kind = text('kind');
  const action = kind === 'setVar' ? operationOf(stored) : (actionNames.get(kind) ?? kind);
  const arg = text('target');
  const colour = (name: 'flashColor' | 'burstColor') =>
    text('color') === '' ? {} : { [name]: `#${text('color').replace('#', '')}` };
  switch (kind) {
    case 'setVar':
      return { action, varSel: text('name'), value: text('value') };
    case 'goToSlide':
      return { action, value: String((Number(stored['index']) || 0) + 1) };
    case 'goToChapter':
      return { action, chapter: text('id') };
    case 'flashElement':
      return { action, arg, ...colour('flashColor'), flashDur: text('durationMs') };
    case 'shakeElement':
      return { action, arg, shakeIntensity: text('intensity') || 'medium' };
    case 'burstParticles':
      return { action, arg, ...colour('burstColor'), burstCount: text('count') };
    case 'playSound':
      return { action, arg: textIn(stored['sound'] ?? stored['url']) };
    case 'openUrl':
      return { action, value: text('url'), newTab: flagIn(stored['newTab']) };
    default:
      return { action, arg };
  }
}
