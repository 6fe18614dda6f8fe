/*
 * Makes a card for an image call from its tool name and JSON arguments. Another tool, arguments
 * that are no record or a missing prompt give null, so that opCardOf goes on to the next maker.
 */
import { given, textAt } from '../events/payload.ts';
import { recordIn } from '../events/recordIn.ts';
import type { ImageOpCard } from '../rules/opCard.ts';
import { cutText } from '../sentences/cutText.ts';

const LONGEST_SUBJECT = 60;

/** The card of an image that is being made. */
export function imageOpOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
): ImageOpCard | null {
  const args = toolName === 'image_generate' ? recordIn(argsJson) : undefined;
  const prompt = args && textAt(args, 'prompt');
  if (!args || prompt === undefined) return null;
  return {
    kind: 'imageop',
    id,
    timestamp,
    status: 'action',
    action: 'generate',
    subject: textAt(args, 'subject') ?? subjectOf(prompt),
    prompt,
    ...given({ size: textAt(args, 'size'), model: textAt(args, 'model') }),
  };
}

function subjectOf(prompt: string): string {
  // A prompt of 60 characters stays whole; one of 61 is cut, and trimmed so that no space stands
  // before the ellipsis.
  return prompt.length <= LONGEST_SUBJECT ? prompt : `${cutText(prompt, LONGEST_SUBJECT).trim()}…`;
}
