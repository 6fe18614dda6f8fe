/*
 * Puts an agent's question into short lines of text. The payload has an unknown shape, so
 * readInterruptPayload reads it first, and the type it finds picks the fields to show. Free text
 * that may run over several lines goes through linesOf.
 */
import { readInterruptPayload } from '#lib/bridge/interrupts/payloads.ts';
import { headline } from '../interrupts/approval/whatHappens.ts';
import type { Translate } from '../rules/translate.ts';

/** What an agent asked, line by line; empty for a kind of question that this version does not know. */
export function askedWords(payload: unknown, t: Translate): string[] {
  const asked = readInterruptPayload(payload);
  switch (asked?.type) {
    case 'action_approval':
      return [headline(asked.toolName, asked.toolParams, t), ...linesOf(asked.actionDescription)];
    case 'clarification':
      return asked.questions.map(({ question }) => question);
    case 'plan_proposal':
      return linesOf(asked.planSummary);
    case 'input_request':
      return linesOf(asked.description);
    case 'purchase_approval':
      return [asked.merchant, ...asked.items.map(({ label }) => label)];
    case 'form':
      return [asked.spec.title, asked.spec.subtitle].filter((text) => text !== undefined);
    case 'secret_request':
      return [asked.name, asked.purpose];
    case 'artifact_link':
      return asked.title ? [asked.title] : [];
    case undefined:
      return [];
  }
}

function linesOf(text: string): string[] {
  // A line that is blank after trimming becomes [], which flatMap drops: 'a\n\n b ' gives ['a',
  // 'b'].
  return text.split('\n').flatMap((line) => line.trim() || []);
}
