import type { AnimationStep } from '@dovrane/engines/deck/scene.ts';
import type { EditorTranslator } from '../../texts/editorTexts.ts';

/** The effects that are offered, by the class and number that steps give them. */
const EFFECTS = [
  ['animEntranceAppear', 0, 1],
  ['animEntranceFade', 0, 10],
  ['animEntranceZoom', 0, 23],
  ['animEntranceFly', 0, 2],
  ['animEntranceBlinds', 0, 3],
  ['animExitFade', 1, 10],
  ['animExitZoom', 1, 23],
  ['animExitFlyDown', 1, 2],
  ['animEmphasisPulse', 2, 1],
] as const;

/** What starts a step, by the number that steps give it. */
const TRIGGERS = [
  ['animOnClick', 0],
  ['animAfterPrevious', 1],
  ['animWithPrevious', 2],
] as const;

export const deckAnimationEffects = (t: EditorTranslator) =>
  EFFECTS.map(([key, cls, id]) => ({ label: t(key), cls, id }));

export function effectName({ cls, id }: AnimationStep, t: EditorTranslator): string {
  const found = EFFECTS.find(([, ofClass, number]) => ofClass === cls && number === id);
  return t(found?.[0] ?? 'animOther');
}

export const triggerOptions = (t: EditorTranslator) =>
  TRIGGERS.map(([key, trigger]) => ({ value: String(trigger), label: t(key) }));

/** What appears or disappears at once takes no time. */
export const takesTime = ({ cls, id }: AnimationStep) => cls === 2 || id !== 1;
