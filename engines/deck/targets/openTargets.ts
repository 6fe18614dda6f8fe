import type { EffectSource } from '../draw/shapeEffects.ts';
import type { ClickTarget } from './clickTargets.ts';

/** A target of which something comes when it is pressed. */
export type OpenTarget = ClickTarget & { to?: number | undefined };

/**
 * Those that are seen now, and lead somewhere; `destination` answers the slide of a link within the deck, `isAwaited` whether
 * a rule waits for a press.
 */
export function openTargets(
  targets: readonly ClickTarget[],
  effects: EffectSource,
  destination: (target: ClickTarget) => number | undefined,
  isAwaited: (target: ClickTarget) => boolean = () => false,
): OpenTarget[] {
  return targets.flatMap((target): OpenTarget[] => {
    const effect = target.steps.map((name) => effects(name)).find(Boolean);
    if (effect?.op === 0) return [];
    const to = destination(target);
    const isOpen =
      to !== undefined ||
      isPageAddress(target.href) ||
      target.media !== undefined ||
      isAwaited(target);
    return isOpen ? [{ ...target, to }] : [];
  });
}

/** Addresses of other kinds could run something. */
export const isPageAddress = (href: string | undefined): href is string =>
  /^(https?|mailto):/i.test(href ?? '');
