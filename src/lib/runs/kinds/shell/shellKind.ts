import { given, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import { callKind } from '../call.ts';
import type { RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';

/** What an agent said to a shell, and what came back. */
export interface ShellOpCard extends CardBase {
  kind: 'shellop';
  action: (typeof ACTIONS)[number];
  /** Calls with the same session go to the same shell. */
  session: string;
  command?: string;
  input?: string;
  output?: string;
  failed?: boolean;
}

const ACTIONS = ['exec', 'view', 'wait', 'send', 'kill'] as const;

export const shellKind = callKind<RowOf<'shellop'>>({
  cardOf: (toolName, argsJson, id, timestamp) =>
    toolName === 'shell' || toolName === 'bash'
      ? shellOpOf(argsJson, id, timestamp, toolName)
      : null,
  // What a command says when it fails is its output too.
  answered: (_, { output, failed, facts }) => ({
    failed,
    ...given({ output: output || undefined, facts: failed ? undefined : facts }),
  }),
  // The person may want files back, and has to see that they went.
  standing: ({ facts }) => (facts?.notOwn ? 'apart' : 'command'),
});

/** The card of a call to a shell. */
export function shellOpOf(
  argsJson: string,
  id: string,
  timestamp: number,
  toolName: string,
): ShellOpCard | null {
  const args = recordIn(argsJson);
  if (!args) return null;
  const command = textAt(args, 'command');
  const asked = ACTIONS.find((action) => action === args['action']);
  const action = toolName === 'bash' ? 'exec' : (asked ?? (command && 'exec'));
  if (!action) return null;
  const input = args['input'];
  return {
    kind: 'shellop',
    id,
    timestamp,
    status: 'action',
    action,
    session: textAt(args, 'session') ?? 'default',
    ...given({ command, input: typeof input === 'string' ? input : undefined }),
  };
}
