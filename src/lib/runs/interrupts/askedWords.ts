/*
 * Reads an untyped interrupt payload into a typed question and picks, by its type, the texts that
 * tell a person what is asked. Headlines and risk titles go through the translate function, while
 * the other lines come from the fields of the question itself.
 */
import { readInterruptPayload } from '#lib/bridge/interrupts/payloads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { headline } from './approval/whatHappens.ts';
import { isRisk, riskTitle } from './consequences/risk.ts';
import { filledLines } from '../sentences/filledLines.ts';

/** What an agent asked, line by line; empty for a kind of question that this version does not know. */
export function askedWords(payload: unknown, t: Translate): string[] {
  const asked = readInterruptPayload(payload);
  switch (asked?.type) {
    case 'action_approval':
      // A risk has to be tested first: its title then stands alone, in place of both the headline
      // and the action description.
      if (isRisk(asked.attachments)) return [riskTitle(asked.attachments, t)];
      return [
        headline(asked.toolName, asked.toolParams, t),
        ...filledLines(asked.actionDescription),
      ];
    case 'clarification':
      return asked.questions.map(({ question }) => question);
    case 'plan_proposal':
      return filledLines(asked.planSummary);
    case 'input_request':
      return filledLines(asked.description);
    case 'purchase_approval':
      return [asked.merchant, ...asked.items.map(({ label }) => label)];
    case 'form':
      // Title and subtitle may each be missing; undefined is dropped, but an empty string would
      // stay as a line.
      return [asked.spec.title, asked.spec.subtitle].filter((text) => text !== undefined);
    case 'secret_request':
      return [asked.name, asked.purpose];
    case 'artifact_link':
      return asked.title ? [asked.title] : [];
    // A payload that could not be read gets here, because the optional chaining turns it into
    // undefined.
    case undefined:
      return [];
  }
}
