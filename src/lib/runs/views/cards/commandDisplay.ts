const MOST_LINES = 2;
const MOST_CHARACTERS = 200;

/** A command as its card shows it; `cut` when that is not all of it. */
export function commandDisplay(command: string): { text: string; cut: boolean } {
  const lines = command.trimEnd().split('\n');
  const text = lines.slice(0, MOST_LINES).join('\n');
  const cut = lines.length > MOST_LINES || text.length > MOST_CHARACTERS;
  return { text: cut ? `${text.slice(0, MOST_CHARACTERS).trimEnd()}…` : text, cut };
}
