/*
 * Writes down again the takes that a draft lost, and puts the words where the gaps are. The list
 * of lost words is read before the wait and checked after it, since it can change meanwhile.
 */
import { dictation, type DictatedDraft } from '../dictation.svelte.ts';
import { fillGaps } from './appendDictation.ts';
import { GAP, TakeTexts } from './takeTexts.ts';

/** Has what is missing in a draft written down after all. */
export async function findLostWords({ key }: DictatedDraft): Promise<void> {
  const isOwn = ({ draft }: { draft: DictatedDraft }) => draft.key === key;
  const own = dictation.lost.filter(isOwn);
  const found = own.map(({ draft, takes }) => {
    const texts = new TakeTexts(new AbortController().signal);
    for (const [index, take] of takes.entries()) texts.add(index, take);
    return { draft, texts };
  });
  await Promise.all(found.map(({ texts }) => texts.settle()));
  // A second call, or a sign-out, may have removed these entries during the wait; going on would
  // fill the gaps twice.
  const [first] = found;
  // Nobody wants them any more.
  if (!first || !own.every((words) => dictation.lost.includes(words))) return;
  // The preview's words go, or they would stand beside the real ones: "helo […]" becomes "[…]"
  // first.
  const text = own.reduce(
    (whole, { standIn }) => (standIn ? whole.replace(`${standIn} ${GAP}`, GAP) : whole),
    first.draft.text,
  );
  first.draft.text = fillGaps(
    text,
    found.map(({ texts }) => texts.text),
  );
  dictation.lost = [
    ...dictation.lost.filter((words) => !own.includes(words)),
    ...found.flatMap(({ draft, texts }) =>
      texts.missing.map((takes) => ({ draft, takes, standIn: '' })),
    ),
  ];
}
