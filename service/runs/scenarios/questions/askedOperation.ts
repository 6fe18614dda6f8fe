/*
 * Builds approval questions from a tool name and attachments, and wraps one or more of them into a
 * scenario that asks and then closes with a sentence about yes or no.
 */
import type { Asked, Scenario, Text, Values } from '../../../area/scenario.ts';
import { AGREED, REFUSED } from './closings.ts';

export const ASKS: Text = {
  en: 'Asks for permission',
  fr: 'Demande la permission',
  de: 'Bittet um Erlaubnis',
  it: 'Chiede il permesso',
  es: 'Pide permiso',
  pt: 'Pede autorização',
};

/** Asks for a call whose consequences are known in detail. */
export function operation(
  answer: string,
  toolName: string,
  attachments: Values,
  more: Values = {},
): Asked {
  // The extra values are spread last, so they replace defaults whole: passing toolParams drops the
  // empty object instead of merging with it.
  return {
    answer,
    words: ASKS,
    payload: {
      type: 'action_approval',
      toolName,
      toolParams: {},
      suggestedRules: [],
      trustLevel: 'standard',
      actionDescription: '',
      attachments,
      ...more,
    },
  };
}

export function asking(
  name: string,
  title: string,
  [first, ...also]: readonly [Asked, ...Asked[]],
): Scenario {
  // All questions go out in one step, but the first one's answer alone picks the closing sentence.
  return {
    name,
    title,
    steps: [
      { does: 'ask', ...first, also },
      { does: 'say', when: first.answer, words: AGREED },
      { does: 'say', unless: first.answer, words: REFUSED },
    ],
  };
}
