import { goto } from '$app/navigation';
import { toast } from '@dovrane/ui';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { pageReloads } from '#lib/bridge/live/pageReloads.ts';
import type { TextKey } from '#lib/core/texts/dictionary.ts';
import { depDeck } from '#lib/core/loadKeys.ts';
import { revisionHref } from '#lib/core/routes/revision.ts';
import { dynamicText, translate } from '#lib/core/translate.svelte.ts';
import type { Deck, EXPORT_FORMATS } from '../records.ts';
import type { EditedCard } from './editedCard.svelte.ts';

/** What can be done with a deck and its cards, one thing at a time. Each failure is told, and leaves the page as it was. */
export class DeckActs {
  busy = $state(false);

  async run(act: () => Promise<unknown>, failed: TextKey | ((failure: unknown) => TextKey)) {
    if (this.busy || !hasBridge()) return;
    this.busy = true;
    try {
      await act();
    } catch (failure) {
      console.warn('[revision] the deck was not changed', failure);
      toast(dynamicText(typeof failed === 'string' ? failed : failed(failure)), 'bad');
    }
    this.busy = false;
  }

  saveCard(deckId: string, cardId: string, edited: EditedCard): Promise<void> {
    return this.run(
      async () => {
        await getBridge().invoke('cards:edit', { cardId, ...edited.changes });
        toast(translate('deckEditor.saved'), 'good');
        await pageReloads.invalidate(depDeck(deckId));
      },
      (failure) =>
        failureKind(failure) === 'validation' ? 'deckEditor.clozeMarkers' : 'deckEditor.saveFailed',
    );
  }

  /** `leave` chooses the next one before the deck is read without it. */
  removeCard(deckId: string, cardId: string, leave: () => Promise<void>): Promise<void> {
    return this.run(async () => {
      await getBridge().invoke('cards:remove', { cardId });
      await leave();
      await pageReloads.invalidate(depDeck(deckId));
    }, 'deckEditor.removeFailed');
  }

  removeDeck({ id: deckId }: Deck): Promise<void> {
    return this.run(async () => {
      const { inUse } = await getBridge().invoke('decks:remove', { deckId });
      if (inUse) return toast(translate('deckEditor.deleteDeckInUse'), 'bad');
      toast(translate('deckEditor.deleteDeckDone'), 'good');
      await goto(revisionHref());
    }, 'deckEditor.deleteDeckFailed');
  }

  exportDeck({ id: deckId, name }: Deck, format: (typeof EXPORT_FORMATS)[number]): Promise<void> {
    return this.run(async () => {
      const answer = await getBridge().invoke('decks:export', { deckId, format, name });
      if (!answer.ok) throw new Error(answer.error);
      await pageReloads.invalidate(depDeck(deckId));
    }, 'deckEditor.exportFailed');
  }
}
