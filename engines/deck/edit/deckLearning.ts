import type { LearningRecord } from '../read/learningLayer.ts';
import { DeckTexts } from './deckTexts.ts';
import { addBlock, updateBlock } from './learning/blocks.ts';
import { chaptersNow, putChapter } from './learning/chapters.ts';
import { imageHotspot, likert, quiz, scenario } from './learning/packed.ts';
import { actionOf, ruleOf } from './learning/packedRules.ts';
import { removeRecord } from './learning/records.ts';
import { putRule, rulesNow } from './learning/rules.ts';
import { addVariable } from './learning/variables.ts';
import { blocksNow, recordsOf } from './now/learningNow.ts';

/**
 * Interactive objects, variables, event rules and chapters. An object belongs to the shape that its link names, as
 * "<slide>/<shape id>".
 */
export class DeckLearning extends DeckTexts {
  /** `InteractiveObject[]`, with the fields of each kind beside its own. */
  elearningObjectsJson(): string {
    return JSON.stringify(blocksNow(this));
  }

  /** Answers its id; "" when no slide has that link. */
  addInteractive(link: string, kind: string): string {
    const slide = link.slice(0, link.lastIndexOf('/'));
    return this.now.indexOf(slide) < 0 ? '' : addBlock(this, link, kind);
  }

  removeInteractive(id: string): boolean {
    return removeRecord(this, 'objects', id);
  }

  /**
   * The block as it was opened and as it is wanted, both as JSON. Only what differs is written, so that what others did since
   * then stays. The items of lists keep the `k` by which they were told; new ones have none.
   */
  updateInteractive(id: string, opened: string, saved: string): boolean {
    return updateBlock(this, id, Object(JSON.parse(opened)), Object(JSON.parse(saved)));
  }

  updateQuiz(id: string, record: string): boolean {
    return this.#update(id, quiz(record));
  }

  updateScenario(id: string, record: string): boolean {
    return this.#update(id, scenario(record));
  }

  updateLikert(
    id: string,
    prompt: string,
    statements: string,
    scaleMin: number,
    scaleMax: number,
    leftLabel: string,
    rightLabel: string,
  ): boolean {
    const scale = { scaleMin, scaleMax, leftLabel, rightLabel };
    return this.#update(id, { prompt, statements: likert(statements), ...scale });
  }

  updateImageHotspot(
    id: string,
    question: string,
    imageSrc: string,
    multiple: boolean,
    points: number,
    showHints: boolean,
    sampleN: number,
    spots: string,
  ): boolean {
    const settings = { question, imageSrc, multiple, points, showHints, sampleN };
    return this.#update(id, { ...settings, ...imageHotspot(spots) });
  }

  updateDropZone(
    id: string,
    payloads: string,
    label: string,
    variant: string,
    color: string,
    borderColor: string,
    borderRadius: number,
    dropOnce: boolean,
    highlightOnHover: boolean,
  ): boolean {
    const acceptPayloads = payloads === '' ? [] : payloads.split('\u001e');
    const look = { label, variant, color, borderColor, borderRadius };
    return this.#update(id, { acceptPayloads, ...look, dropOnce, highlightOnHover });
  }

  #update(id: string, change: LearningRecord): boolean {
    const block = blocksNow(this).find((one) => one['id'] === id);
    if (!block) return false;
    updateBlock(this, id, block, { ...block, ...change });
    return true;
  }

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
