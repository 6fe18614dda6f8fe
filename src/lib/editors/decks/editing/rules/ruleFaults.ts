import { isPageAddress } from '@dovrane/engines/deck/targets/openTargets.ts';
import { triggersOf, type DeckContents } from './contents.ts';
import { encodeCondition, pickTarget, pickWatched } from './encodeRule.ts';
import { ACTIONS, needsOf, triggerScope, type RuleCondition, type RuleForm } from './ruleForm.ts';

export type RuleFault =
  | 'faultTargetGone'
  | 'faultNeverHappens'
  | 'faultNoVariable'
  | 'faultNoAmount'
  | 'faultNoChapter'
  | 'faultNoSlide'
  | 'faultNoItem'
  | 'faultNoSound'
  | 'faultNoAddress'
  | 'faultCondition';

/** Why a rule would do something else than it says, or nothing: it is not saved like that. */
export function ruleFaults(form: RuleForm, contents: DeckContents): RuleFault[] {
  const isFaulty = form.condOn && form.conds.some((row) => !isWritable(row, contents));
  return [
    ...faultOfTarget(form, contents),
    ...faultOfAction(form, contents),
    ...(isFaulty ? ['faultCondition' as const] : []),
  ];
}

/** Whether a condition says all that it must, of what is there. */
export function isWritable(row: RuleCondition, contents: DeckContents): boolean {
  const { vars, slideCount } = contents;
  const isOfSlide = row.kind === 'slideVisited' || row.kind === 'slideCompleted';
  if (isOfSlide && Number(row.slide) > slideCount) return false;
  if (row.kind === 'var' && row.var !== '' && !vars.some(({ name }) => name === row.var)) {
    return false;
  }
  return encodeCondition(row, contents) !== '';
}

function faultOfTarget({ trigger, target }: RuleForm, contents: DeckContents): RuleFault[] {
  const scope = triggerScope(trigger);
  if (scope === 'chapter') {
    const isThere = target === '' || contents.chapters.some(({ id }) => id === target);
    return isThere ? [] : ['faultTargetGone'];
  }
  if (target !== '' && pickWatched(target, contents) === '') return ['faultTargetGone'];
  return triggersOf(target, contents).includes(trigger) ? [] : ['faultNeverHappens'];
}

function faultOfAction(form: RuleForm, contents: DeckContents): RuleFault[] {
  const { vars, chapters, slideCount } = contents;
  const isItem = pickTarget(form.arg, contents) !== '';
  const slide = Number(form.value);
  const needs = needsOf(ACTIONS, form.action);
  // Only numbers can be reckoned with.
  const isAmount = form.value.trim() !== '' && Number.isFinite(Number(form.value));
  if (needs === 'var' && form.action !== 'assign' && !isAmount) return ['faultNoAmount'];
  const isRight: Readonly<Record<string, [boolean, RuleFault]>> = {
    var: [
      isAmong(
        form.varSel,
        vars.map(({ name }) => name),
      ),
      'faultNoVariable',
    ],
    chapter: [
      isAmong(
        form.chapter,
        chapters.map(({ id }) => id),
      ),
      'faultNoChapter',
    ],
    num: [slide >= 1 && slide <= slideCount, 'faultNoSlide'],
    arg: [isItem, 'faultNoItem'],
    flashfx: [isItem, 'faultNoItem'],
    shakefx: [isItem, 'faultNoItem'],
    burstfx: [isItem || form.arg === '', 'faultNoItem'],
    sound: [form.arg.trim() !== '', 'faultNoSound'],
    url: [isPageAddress(form.value), 'faultNoAddress'],
  };
  const [right, fault] = isRight[needs] ?? [true];
  return right || !fault ? [] : [fault];
}

/** Where nothing is chosen, the first one is meant. */
const isAmong = (chosen: string, all: readonly string[]) =>
  chosen === '' ? all.length > 0 : all.includes(chosen);
