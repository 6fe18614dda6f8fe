import { given, textAt } from '../events/payload.ts';
import { recordIn } from '../events/recordIn.ts';
import type { ShellOpCard } from '../rules/opCard.ts';

const ACTIONS = ['exec', 'view', 'wait', 'send', 'kill'] as const;

/** The card of a call to a shell. Calls with the same session go to the same one. */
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
