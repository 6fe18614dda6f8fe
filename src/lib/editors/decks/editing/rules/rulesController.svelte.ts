import { ruleOf } from '@dovrane/engines/deck/edit/learning/packedRules.ts';
import { removeRecord } from '@dovrane/engines/deck/edit/learning/records.ts';
import { putRule, rulesNow } from '@dovrane/engines/deck/edit/learning/rules.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { isSame } from '../blocks/mergeEdits.ts';
import type { EditedDeck } from '../editedDeck.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import { contentsOf, triggersOf, type DeckContents } from './contents.ts';
import { explainUneditableRule, openRule } from './decodeRule.ts';
import { encodeRule, pickTarget } from './encodeRule.ts';
import { ruleFaults } from './ruleFaults.ts';
import { ACTIONS, needsOf, newRuleForm, TRIGGERS, type RuleForm } from './ruleForm.ts';

/** What somebody had chosen when they left the form, and how it had opened. */
interface Left {
  opened: RuleForm;
  draft: RuleForm;
  /** The keys of the slides, whose numbers stand in both. */
  slides: readonly string[];
}

/** Forms that were left without a save, as long as their deck is open. */
const leftForms = new WeakMap<OpenDeck, Map<string, Left>>();

type Deck = Pick<EditedDeck, 'core' | 'edit' | 'current'>;

/**
 * The form for one rule. Rules are known by their ids, since others add and delete some. What they change in this one comes
 * in, except where something was chosen here.
 */
export class RulesController {
  /** The id of the rule in the form, "" for a new one; nothing while the form is closed. */
  editing = $state<string>();
  draft = $state(newRuleForm());
  /** Somebody has deleted the rule, or made something of it that the form has no words for. */
  isGone = $state(false);
  /** What stands here was chosen before, and never saved. */
  isRestored = $state(false);
  readonly #deck: Deck;
  readonly #t: EditorTranslator;
  readonly #left: Map<string, Left>;
  #opened = newRuleForm();
  #slides: readonly string[] = [];

  constructor(deck: Deck, t: EditorTranslator) {
    this.#deck = deck;
    this.#t = t;
    this.#left = leftForms.get(deck.core) ?? new Map<string, Left>();
    leftForms.set(deck.core, this.#left);
  }

  /** What the action must know. */
  get needs(): string {
    return needsOf(ACTIONS, this.draft.action);
  }

  /** A rule that is there, or with "" a new one, which begins with what is chosen on the slide. */
  open(id = '', chosen = ''): void {
    const stored = this.#read(id);
    if (id !== '' && !stored) return;
    this.#opened = stored ?? newRule(chosen, this.#contents());
    this.#slides = slideKeys(this.#deck.core);
    const left = this.#left.get(id);
    const [opened, draft] = [left?.opened, left?.draft].map(
      (form) => form && renumbered(form, left?.slides ?? [], this.#slides),
    );
    this.draft = opened && draft ? mergeForms(opened, draft, this.#opened) : copyOf(this.#opened);
    this.isRestored = left !== undefined;
    this.isGone = false;
    this.editing = id;
  }

  /** Takes in what others have done since. */
  follow(): void {
    if (this.editing === undefined) return;
    const slides = slideKeys(this.#deck.core);
    if (!isSame(slides, this.#slides)) {
      this.#opened = renumbered(this.#opened, this.#slides, slides);
      this.draft = renumbered(this.#written, this.#slides, slides);
      this.#slides = slides;
    }
    if (this.editing === '') return;
    const now = this.#read(this.editing);
    this.isGone = now === undefined;
    if (!now || isSame(now, this.#opened)) return;
    this.draft = mergeForms(this.#opened, this.#written, now);
    this.#opened = now;
  }

  /** Shows what is stored in the place of what was chosen here. */
  startAgain(): void {
    this.draft = copyOf(this.#opened);
    this.isRestored = false;
  }

  /** Leaves the rule as it was. The next opening brings back what was chosen here. */
  close(): void {
    const { editing } = this;
    if (editing === undefined) return;
    const draft = this.#written;
    if (isSame(draft, this.#opened)) this.#left.delete(editing);
    else this.#left.set(editing, { opened: this.#opened, draft, slides: this.#slides });
    this.editing = undefined;
  }

  /** In one step, at the place where the rule was; false while it lacks something. */
  save(): boolean {
    this.follow();
    const { editing, needs, isGone } = this;
    const [draft, contents] = [this.#written, this.#contents()];
    const encoded = encodeRule(draft, needs, contents);
    if (editing === undefined || !encoded || ruleFaults(draft, contents).length > 0) return false;
    const known = isGone ? undefined : this.#stored(editing);
    if (!known || !isSame(draft, this.#opened)) {
      const rule = { ...known, ...ruleOf(encoded) };
      this.#deck.edit((core) => putRule(core, rule, known && editing));
    }
    this.#left.delete(editing);
    this.editing = undefined;
    return true;
  }

  delete(id: string): void {
    this.#deck.edit((core) => removeRecord(core, 'events', id));
  }

  get #written(): RuleForm {
    return $state.snapshot(this.draft);
  }

  #contents(): DeckContents {
    return contentsOf(this.#deck.core, this.#deck.current, this.#t);
  }

  #stored(id: string): LearningRecord | undefined {
    return rulesNow(this.#deck.core).find((rule) => rule['id'] === id);
  }

  #read(id: string): RuleForm | undefined {
    const rule = this.#stored(id);
    return rule && explainUneditableRule(rule, this.#t, TRIGGERS) === ''
      ? openRule(rule)
      : undefined;
  }
}

const copyOf = (form: RuleForm) => structuredClone(form);

/** Begins with what is chosen on the slide, or else with what the slide asks, or with the slide itself. */
function newRule(chosen: string, contents: DeckContents): RuleForm {
  const asked = contents.blocks.find(({ slide }) => slide === contents.slide)?.id ?? '';
  const target = pickTarget(chosen, contents) || asked || (contents.slides[contents.slide] ?? '');
  const [trigger = 'click'] = triggersOf(target, contents);
  // A slide that led on as soon as it opens could not be read.
  const action = contents.slides.includes(target) ? 'show' : 'nextSlide';
  return { ...newRuleForm(), target, trigger, action, value: '' };
}

/** The same slides, by the numbers that they have now. */
function renumbered(form: RuleForm, before: readonly string[], now: readonly string[]): RuleForm {
  const numberOf = (typed: string) => {
    const key = before[Number(typed) - 1];
    return key === undefined ? typed : String(now.indexOf(key) + 1);
  };
  return {
    ...form,
    value: needsOf(ACTIONS, form.action) === 'num' ? numberOf(form.value) : form.value,
    conds: form.conds.map((row) => ({ ...row, slide: numberOf(row.slide) })),
  };
}

/** What is waited for, what must be so, and what is done are taken as a whole from whoever changed them. */
function mergeForms(opened: RuleForm, mine: RuleForm, theirs: RuleForm): RuleForm {
  const taken = <Part>(part: (form: RuleForm) => Part) =>
    part(isSame(part(mine), part(opened)) ? theirs : mine);
  const rest = { trigger: '', target: '', condOn: false, condMode: '', conds: [] };
  return copyOf({
    ...taken((form) => ({ ...form, ...rest })),
    ...taken(({ trigger, target }) => ({ trigger, target })),
    ...taken(({ condOn, condMode, conds }) => ({ condOn, condMode, conds })),
  });
}
