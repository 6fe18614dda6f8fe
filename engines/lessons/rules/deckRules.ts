import { listIn, recordIn, textIn } from '../kinds/members.ts';
import { runAction, type ActionContext, type DeckAction } from './actions.ts';
import { evaluateCondition, type DeckCondition } from './conditions.ts';

/** Something that a deck does by itself when something happens. */
export interface DeckRule {
  trigger: string;
  /** A block, the link of a shape or a chapter; "" for the slide or the whole deck. */
  target: string;
  /** "after" or "every" so many milliseconds; `maxFires` 0 for as long as the slide is shown. */
  timed: { kind: string; ms: number; maxFires: number } | undefined;
  conditions: DeckCondition[];
  actions: DeckAction[];
}

/** In the order of the deck, in which they also run. */
export const rulesIn = (events: readonly unknown[]): DeckRule[] =>
  events.map(recordIn).map(({ trigger, target, timed, conditions, actions }) => {
    const { kind, ms, maxFires } = recordIn(timed);
    const count = (value: unknown) => Number(value) || 0;
    return {
      trigger: textIn(trigger),
      target: textIn(target),
      timed: timed ? { kind: textIn(kind), ms: count(ms), maxFires: count(maxFires) } : undefined,
      conditions: listIn(conditions).map(recordIn),
      actions: listIn(actions).map(recordIn),
    };
  });

/** Each asks its conditions when its turn comes. */
export function fire(
  rules: readonly DeckRule[],
  target: string,
  trigger: string,
  context: ActionContext,
): void {
  for (const rule of rules) {
    if (!rule.timed && rule.trigger === trigger && rule.target === target) runRule(rule, context);
  }
}

export function runRule(rule: DeckRule, context: ActionContext): void {
  if (!conditionsHold(rule, context)) return;
  for (const action of rule.actions) runAction(action, context, rule.target);
}

export const conditionsHold = ({ conditions }: DeckRule, { vars, progress }: ActionContext) =>
  evaluateCondition({ kind: 'all', of: conditions }, vars, progress);

/** Whether what can be clicked on a slide leads forward, and back. */
export function clickNavigation(
  rules: readonly DeckRule[],
  isOnSlide: (target: string) => boolean,
  slide: number,
  slideOfChapter: (id: string) => number | undefined,
): { next: boolean; prev: boolean } {
  const leads = { next: false, prev: false };
  const lead = (to: number | undefined) => {
    if (to === undefined) return;
    leads.next ||= to > slide;
    leads.prev ||= to >= 0 && to < slide;
  };
  const walk = (action: DeckAction) => {
    const { kind, index, id } = action;
    if (kind === 'nextSlide') leads.next = true;
    else if (kind === 'prevSlide') leads.prev = true;
    else if (kind === 'goToSlide') lead(Number(index) || 0);
    else if (kind === 'goToChapter') lead(slideOfChapter(textIn(id)));
    else if (kind === 'if') {
      for (const next of [...listIn(action['then']), ...listIn(action['else'])])
        walk(recordIn(next));
    }
  };
  const waiting = rules.filter(
    ({ trigger, timed, target }) =>
      trigger === 'click' && !timed && target !== '' && isOnSlide(target),
  );
  for (const { actions } of waiting) actions.forEach(walk);
  return leads;
}
