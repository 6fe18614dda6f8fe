import { given, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import { cutText } from '../../sentences/cutText.ts';
import { callKind } from '../call.ts';
import type { RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';

/** An image that an agent makes. */
export interface ImageOpCard extends CardBase {
  kind: 'imageop';
  action: 'generate';
  subject: string;
  prompt: string;
  size?: string;
  model?: string;
  path?: string;
  /** Why it was not made. */
  pendingHint?: string;
}

export const imageKind = callKind<RowOf<'imageop'>>({
  cardOf: imageOpOf,
  answered(card, { output, failed }) {
    if (failed) return given({ errorMessage: output || undefined });
    const made = recordIn(output) ?? {};
    return given({
      path: textAt(made, 'path'),
      model: card.model ?? textAt(made, 'model'),
      size: card.size ?? textAt(made, 'size'),
    });
  },
  saysNotRun: (why) => ({ pendingHint: why }),
  standing: () => 'apart',
});

const TOOLS = ['image_generate', 'picture'];
const LONGEST_SUBJECT = 60;

function imageOpOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
): ImageOpCard | null {
  const args = TOOLS.includes(toolName) ? recordIn(argsJson) : undefined;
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
  return prompt.length <= LONGEST_SUBJECT ? prompt : `${cutText(prompt, LONGEST_SUBJECT).trim()}…`;
}
