interface Edit {
  find: string;
  replace: string;
}

/** Replaces passages, each of which has to stand there once, and adds what is new at the end. */
export function editText(
  before: string,
  edits: readonly Edit[],
  add: string,
): { ok: true; text: string } | { ok: false; why: string } {
  let text = before;
  for (const { find, replace } of edits) {
    const at = text.indexOf(find);
    const times = at === -1 ? 'does not stand' : 'stands more than once';
    if (at === -1 || text.includes(find, at + 1)) {
      const why = `This ${times} in the text: “${find.slice(0, 200)}”. Nothing was changed.`;
      return { ok: false, why };
    }
    text = text.slice(0, at) + replace + text.slice(at + find.length);
  }
  const end = add.trim();
  return { ok: true, text: end === '' ? text : `${text.trimEnd()}\n\n${end}\n` };
}
