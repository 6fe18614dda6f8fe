import type { OpenDeck } from '#lib/artifacts/openDeck.svelte.ts';
import type { DeckSummary } from './slideReferences.ts';
import type { WorkshopScope, WorkshopView } from './workshopAmbient.ts';

/** What a person can choose now. */
export interface ScopeChoice {
  chosen: WorkshopScope;
  scopes: readonly WorkshopScope[];
}

/** It stays while the person goes from slide to slide. */
let scope = $state<WorkshopScope>('deck');

export function chooseScope(next: WorkshopScope): void {
  scope = next;
}

/** Where the person is in the deck that is open. Its slides are read when somebody needs them. */
export const workshopViewOf = (deck: OpenDeck): WorkshopView => ({
  scope: scope === 'selection' && deck.objectId === null ? 'slide' : scope,
  activeSlideIndex: deck.slideIndex,
  selectedObjectId: deck.objectId,
  get slides() {
    return deck.slides;
  },
});

export const scopeChoiceOf = ({ scope: chosen, selectedObjectId }: WorkshopView): ScopeChoice => ({
  chosen,
  scopes: selectedObjectId === null ? ['deck', 'slide'] : ['deck', 'slide', 'selection'],
});

export const summaryOf = (view: WorkshopView): DeckSummary => ({
  selectedSlideIndex: view.activeSlideIndex,
  get slides() {
    return view.slides;
  },
});
