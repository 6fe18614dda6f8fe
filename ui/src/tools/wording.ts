import type { ToolState } from './states.ts';

/** The verb for a state; where it has none, that of a finished call serves. */
export function verbFor(
  state: ToolState,
  verbs: { readonly done: string } & Readonly<Partial<Record<ToolState, string>>>,
): string {
  return verbs[state] ?? verbs.done;
}

/** What is heard of a call while only its moving figure is seen. */
export function busyLabel(...parts: unknown[]): string {
  return parts.filter((part) => typeof part === 'string' && part !== '').join(' ');
}

/** The name at the end of a path. */
export function basenameOf(path: string): string {
  return /[^/\\]+(?=[/\\]*$)/.exec(path)?.[0] ?? path;
}
