import type { LearningRecord } from '../read/learningLayer.ts';
import { DeckBlocks } from './deckBlocks.ts';
import { chaptersNow, putChapter } from './learning/chapters.ts';
import { actionOf, ruleOf } from './learning/packedRules.ts';
import { removeRecord } from './learning/records.ts';
import { putRule, rulesNow } from './learning/rules.ts';
import { addVariable } from './learning/variables.ts';
import { recordsOf } from './now/learningNow.ts';

/** Variables, event rules and chapters. */
export class DeckLearning extends DeckBlocks {
  elearningVarsJson(): string {
    return JSON.stringify(recordsOf(this, 'vars'));
  }

  /** "number", "text", "bool" or "list". A name is there once. */
  addVar(name: string, kind: string, initial: string): boolean {
    return addVariable(this, name, kind, initial);
  }

  removeVar(id: string): boolean {
    return removeRecord(this, 'vars', id);
  }

  elearningEventsFullJson(): string {
    return JSON.stringify(rulesNow(this));
  }

  /** What it does is named and told as in `addEventAction`. */
  addSimpleEvent(
    target: string,
    trigger: string,
    action: string,
    argument: string,
    value: string,
  ): boolean {
    return this.#addRule({ trigger, target }, actionOf(action, argument, value));
  }

  /** "after" or "every" so many milliseconds; 0 for as often as it comes. */
  addTimedEvent(
    target: string,
    kind: string,
    ms: number,
    maxFires: number,
    action: string,
    argument: string,
    value: string,
  ): boolean {
    const timed = { kind, ms, maxFires };
    return this.#addRule({ trigger: 'timed', target, timed }, actionOf(action, argument, value));
  }

  addVarCrossesEvent(
    target: string,
    name: string,
    cmp: string,
    than: number,
    action: string,
    argument: string,
    value: string,
  ): boolean {
    const conditions = [{ kind: 'var', name, cmp, value: `${than}` }];
    const rule = { trigger: 'varCrosses', target, conditions };
    return this.#addRule(rule, actionOf(action, argument, value));
  }

  /** A rule with conditions, as the form for rules packs them. */
  addEventAction(
    target: string,
    trigger: string,
    action: string,
    arg: string,
    value: string,
    cond: string,
  ): boolean {
    return putRule(this, ruleOf({ target, trigger, action, arg, value, cond })) !== '';
  }

  removeEvent(id: string): boolean {
    return removeRecord(this, 'events', id);
  }

  #addRule(rule: LearningRecord, action: LearningRecord): boolean {
    return putRule(this, { conditions: [], ...rule, actions: [action] }) !== '';
  }

  /** `ChapterRecord[]` */
  chaptersJson(): string {
    return JSON.stringify(chaptersNow(this));
  }

  /**
   * The numbers of its slides, apart by commas; `intro` is one of them, or below 0. From then on it begins with the first of
   * them, wherever that goes, and ends before the next chapter. One with this id is replaced.
   */
  addChapter(id: string, name: string, slides: string, intro: number): boolean {
    const numbers = slides.trim() === '' ? [] : slides.split(',').map(Number);
    return putChapter(this, { id, name, slides: numbers, intro });
  }

  removeChapter(id: string): boolean {
    return removeRecord(this, 'chapters', id);
  }
}
