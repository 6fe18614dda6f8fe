/*
 * Finds the label of an agent's role by trying patterns in order, and falls back to the role's own
 * name made readable.
 */
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type french from '../texts/fr/chain.ts';
import { readableName } from './readableName.ts';

/** What a person calls an agent, from its role or its type. */
export function roleLabel(role: string, t: Translate): string {
  const known = ROLES.find(([names]) => names.test(role));
  return known ? t(`runChain.role.${known[1]}`) : readableName(role);
}

/**
 * The first match wins, so order matters: "code-reviewer" is a reviewer, not a coder. An empty
 * role is general.
 */
const ROLES: readonly (readonly [RegExp, keyof (typeof french)['runChain']['role']])[] = [
  [/^$|^(general|default|worker|agent)/i, 'general'],
  [/research/i, 'research'],
  [/explor/i, 'explore'],
  [/^plan/i, 'plan'],
  [/writ|redact/i, 'write'],
  [/review|verif|critic/i, 'review'],
  [/^cod(e|ing)|develop|engineer/i, 'code'],
  [/^assistant$/i, 'assistant'],
];
