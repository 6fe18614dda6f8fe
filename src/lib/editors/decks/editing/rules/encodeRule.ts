import { withoutSigns } from '@dovrane/engines/deck/edit/learning/packed.ts';
import {
  ANY,
  FIELD,
  RECORD,
  type ElearningRule,
} from '@dovrane/engines/deck/edit/learning/packedRules.ts';
import { triggerScope, type RuleCondition, type RuleForm } from './ruleForm.ts';

export interface Named {
  id: string;
  name: string;
}

/** What there is in the deck that rules can speak of. */
export interface RuleContext {
  vars: readonly Named[];
  chapters: readonly Named[];
  blocks: readonly { id: string }[];
  /** Shapes of the slide in sight. */
  elements: readonly { link: string; label: string }[];
  /** Links of shapes on other slides. */
  deckTargets: readonly string[];
  /** The keys of all slides. */
  slides?: readonly string[];
}

/** The variable of that name, or else the first; "" without any. */
export const pickVariable = (name: string, { vars }: Pick<RuleContext, 'vars'>): string =>
  (vars.find((one) => one.name === name) ?? vars[0])?.name ?? '';

export const pickChapter = (id: string, { chapters }: Pick<RuleContext, 'chapters'>): string =>
  (chapters.find((one) => one.id === id) ?? chapters[0])?.id ?? '';

/** "" for what is gone. */
export function pickTarget(target: string, context: RuleContext): string {
  const { blocks, elements, deckTargets } = context;
  const isThere =
    blocks.some(({ id }) => id === target) ||
    elements.some(({ link }) => link === target) ||
    deckTargets.includes(target);
  return isThere ? target : '';
}

/** Rules can also wait for what happens on one slide. */
export const pickWatched = (target: string, context: RuleContext): string =>
  context.slides?.includes(target) ? target : pickTarget(target, context);

/** A rule as decks take it; nothing while it lacks the variable or chapter that it needs. */
export function encodeRule(
  form: RuleForm,
  needs: string,
  context: RuleContext,
): ElearningRule | null {
  const { trigger, action } = form;
  const chapter = pickChapter(form.chapter, context);
  if (needs === 'var' && context.vars.length === 0) return null;
  if (needs === 'chapter' && chapter === '') return null;
  return {
    target: targetOf(form, context),
    trigger,
    action,
    arg: argumentOf(form, needs, context),
    value: needs === 'chapter' ? chapter : valueOf(form, needs),
    cond: form.condOn ? conditionsOf(form, context) : '',
  };
}

function targetOf({ trigger, target }: RuleForm, context: RuleContext): string {
  switch (triggerScope(trigger)) {
    case 'chapter':
      return context.chapters.some(({ id }) => id === target) ? target : '';
    case 'slide':
      return trigger === 'slideEnter' && context.slides?.includes(target) ? target : '';
    case 'block':
      return pickWatched(target, context);
  }
}

function argumentOf(form: RuleForm, needs: string, context: RuleContext): string {
  if (needs === 'var') return pickVariable(form.varSel, context);
  if (form.action === 'openUrl') return form.newTab ? '1' : '0';
  return form.arg;
}

function valueOf(form: RuleForm, needs: string): string {
  const effect = (colour: string, amount: string) =>
    [colour.replace('#', ''), ...(amount.trim() ? [amount.trim()] : [])]
      .map(withoutSigns)
      .join(FIELD);
  switch (needs) {
    case 'num':
      return String(Math.max(0, (Math.trunc(Number(form.value)) || 1) - 1));
    case 'flashfx':
      return effect(form.flashColor, form.flashDur);
    case 'shakefx':
      return form.shakeIntensity;
    case 'burstfx':
      return effect(form.burstColor, form.burstCount);
    default:
      return form.value;
  }
}

function conditionsOf({ conds, condMode }: RuleForm, context: RuleContext): string {
  const rows = conds.map((row) => encodeCondition(row, context)).filter(Boolean);
  return [...(condMode === 'any' && rows.length > 1 ? [ANY] : []), ...rows].join(RECORD);
}

/** "" for one that says too little, or speaks of a chapter that is gone. */
export function encodeCondition(row: RuleCondition, context: RuleContext): string {
  const parts = partsOf(row, context);
  return parts.length > 0 ? (row.not ? '!' : '') + parts.join(FIELD) : '';
}

function partsOf(row: RuleCondition, context: RuleContext): string[] {
  const { kind, cmp } = row;
  const value = withoutSigns(row.value);
  const chapter = context.chapters.some(({ id }) => id === row.chapter)
    ? withoutSigns(row.chapter)
    : '';
  switch (kind) {
    case 'chapterCompleted':
    case 'chapterVisited':
      return chapter === '' ? [] : [`@${kind}`, chapter];
    case 'chapterProgress':
    case 'chapterScore':
      return chapter === '' || value.trim() === '' ? [] : [`@${kind}`, chapter, cmp, value];
    case 'anyChapterCompleted':
      return value.trim() === '' ? [] : [`@${kind}`, value];
    case 'slideVisited':
    case 'slideCompleted': {
      const slide = Math.trunc(Number(row.slide));
      return Number.isFinite(slide) && slide >= 1 ? [`@${kind}`, `${slide}`] : [];
    }
    default: {
      const name = withoutSigns(pickVariable(row.var, context));
      if (name === '' || value.trim() === '') return [];
      return [name + (row.len ? '.length' : ''), cmp, value];
    }
  }
}
