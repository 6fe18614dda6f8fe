import { flagIn, listIn, recordIn, textIn, type Stored } from '../kinds/members.ts';
import { evaluateCondition, type ProgressQueries } from './conditions.ts';
import { applyVarOp, itemsIn, type Variables, type VarValue } from './values.ts';

/** What the actions of rules can reach. Whoever leaves something out has rules that do not do it. */
export interface ActionContext {
  vars: Variables;
  /** What the variables began with. */
  initials: Readonly<Record<string, VarValue>>;
  progress?: ProgressQueries;
  /** From 0. */
  goToSlide?(index: number): void;
  goToSlideId?(id: string): void;
  goToChapter?(id: string): void;
  nextSlide?(): void;
  prevSlide?(): void;
  show?(target: string): void;
  hide?(target: string): void;
  enable?(target: string): void;
  disable?(target: string): void;
  markCompleted?(target: string): void;
  flash?(target: string, colour: string, ms: number): void;
  shake?(target: string, intensity: string): void;
  playSound?(source: string): void;
  openUrl?(address: string, newTab: boolean): void;
  burst?(colour: string, count: number, target: string): void;
  log?(line: string): void;
}

/** As decks have it: its `kind`, and what belongs to that. */
export type DeckAction = Stored;

/** Does what a rule says. `source` is what the rule was waiting for. */
export function runAction(action: DeckAction, context: ActionContext, source: string): void {
  const { vars } = context;
  const text = (name: string) => textIn(action[name]);
  const count = (name: string) => Number(text(name)) || 0;
  const [name, value, target, id] = [text('name'), text('value'), text('target'), text('id')];
  const { kind } = action;
  switch (kind) {
    case 'setVar':
      return applyVarOp(name, text('op') || 'assign', value, vars);
    case 'varsToggle':
      return vars.set(name, !flagIn(vars.get(name)));
    case 'varsReset':
      return name === '' ? undefined : vars.set(name, context.initials[name] ?? 0);
    case 'varsPush': {
      const [items, item] = [itemsIn(vars.get(name)), value.trim()];
      if (item !== '' && !items.includes(item)) vars.set(name, [...items, item].join(','));
      return undefined;
    }
    case 'varsRemove': {
      const items = itemsIn(vars.get(name)).filter((item) => item !== value.trim());
      return vars.set(name, items.join(','));
    }
    case 'goToSlide':
      context.log?.(`goToSlide:${count('index')}`);
      return context.goToSlide?.(count('index'));
    case 'goToSlideId':
    case 'goToChapter':
      context.log?.(`${kind}:${id}`);
      return context[kind]?.(id);
    case 'nextSlide':
    case 'prevSlide':
      context.log?.(kind);
      return context[kind]?.();
    case 'show':
    case 'hide':
    case 'enable':
    case 'disable':
    case 'markCompleted':
      context.log?.(`${kind}:${target}`);
      return context[kind]?.(target);
    case 'flashElement':
      context.log?.(`flash:${target}`);
      return context.flash?.(target, text('color'), count('durationMs'));
    case 'shakeElement':
      context.log?.(`shake:${target}`);
      return context.shake?.(target, text('intensity'));
    case 'playSound': {
      const sound = textIn(action['sound'] ?? action['url']);
      context.log?.(`playSound:${sound}`);
      return context.playSound?.(sound);
    }
    case 'openUrl':
      return context.openUrl?.(text('url'), flagIn(action['newTab']));
    case 'burstParticles':
      context.log?.(`burst:${target || source}`);
      return context.burst?.(text('color'), count('count'), target || source);
    case 'if': {
      const holds =
        action['cond'] != null &&
        evaluateCondition(recordIn(action['cond']), vars, context.progress);
      for (const next of listIn(action[holds ? 'then' : 'else'])) {
        runAction(recordIn(next), context, source);
      }
      return undefined;
    }
    default:
      return undefined;
  }
}
