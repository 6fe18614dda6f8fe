import { goto } from '$app/navigation';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import { startDraftKey } from '#lib/bridge/channels/draftKeys.ts';
import { startHref, threadPromptHref } from '#lib/core/routes/threads.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { attachToThread } from '#lib/threads/attachToThread.ts';
import { addStartFiles } from '#lib/threads/startFiles.ts';
import type { Card, Deck } from '../records.ts';

/** Opens the conversation that a deck came from, or a new one, with words to go on writing. */
async function ask({ threadId }: Deck, prompt: string, attach?: string): Promise<void> {
  await goto(
    threadId === null
      ? startHref(null, { prompt, ...(attach !== undefined && { attach }) })
      : threadPromptHref(threadId, prompt, attach),
  );
}

/** To have a card made again; `n` is its place, counted from 1. */
export function askForCardAgain(deck: Deck, { front, source }: Card, n: number): Promise<void> {
  const about = { deck: deck.name, n, question: plainFront(front) };
  if (!source) return ask(deck, translate('deckEditor.regenerateSeedUnsourced', about));
  const { title, locator } = source;
  const where = ` (${locator ? `${title} — ${locator}` : title})`;
  return ask(deck, translate('deckEditor.regenerateSeed', { ...about, where }));
}

export function askAbout(deck: Deck, card: Card | undefined, n: number): Promise<void> {
  const about = { deck: deck.name };
  return ask(
    deck,
    card
      ? translate('deckEditor.chatSeedCard', { ...about, n, question: plainFront(card.front) })
      : translate('deckEditor.chatSeed', about),
  );
}

/** What is asked of an agent to bring a deck up to date; `file` names what it is to read. */
export const newVersionRequest = (deckName: string, file: string, sources: readonly string[]) =>
  translate('deckEditor.newVersionSeed', {
    deck: deckName,
    file,
    sources: sources.join(' ; ') || '—',
  });

/** To have a new version made from a file of the device, which goes along with the words. */
export async function askForNewVersion(
  deck: Deck,
  file: File,
  sources: readonly string[],
): Promise<void> {
  if (deck.threadId === null) await addStartFiles(startDraftKey(null), [file]);
  else if (!(await attachToThread(deck.threadId, file))) throw new Error('The file did not arrive');
  await ask(deck, newVersionRequest(deck.name, file.name, sources));
}

/** The same from the newest version of a document in the library. */
export const askForDocumentVersion = (
  deck: Deck,
  document: { id: string; title: string },
  source: string,
): Promise<void> => ask(deck, newVersionRequest(deck.name, document.title, [source]), document.id);
