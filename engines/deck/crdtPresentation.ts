import { compositionNeeds, placeComposition } from './composition/placing/placeComposition.ts';
import type { ResolvedMediaBag } from './composition/placing/mediaBag.ts';
import { DeckTogether } from './edit/deckTogether.ts';
import { blankDeck } from './edit/new/blankDeck.ts';
import { MINOR_READ, readDvo } from './edit/save/dvo.ts';
import { sourceWith } from './edit/save/sources.ts';
import { toDvo, toPptx } from './edit/save/storeDeck.ts';

/**
 * A deck as others are promised it: by places that are numbers and answers that are texts. What we write ourselves opens an
 * `OpenDeck` and calls the functions of `edit/`, which do the same; this is one too.
 *
 * Slides are numbered from 0, shapes by their place in the `shapes` of the slide's scene. Who adds nothing answers a negative
 * number or "", who changes nothing answers false. The numbers are those of the scene that was asked for last. The cells of a
 * table are shapes of their own: moving, copying, hiding or deleting one does it to the table, resizing it sets its column and
 * row.
 */
export class CrdtPresentation extends DeckTogether {
  #placementWarnings: readonly string[] = [];

  static blank(): CrdtPresentation {
    return new CrdtPresentation(blankDeck());
  }

  static fromPptx(bytes: Uint8Array): CrdtPresentation {
    return new CrdtPresentation(bytes);
  }

  /** Needs the file that the deck began with, unless it lies within: `holdSource` hands it in. */
  static fromDvo(bytes: Uint8Array): CrdtPresentation {
    const { source, changes } = readDvo(bytes, sourceWith);
    return new CrdtPresentation(source, changes);
  }

  /** Stored copies have the same form. */
  static fromSnapshot(bytes: Uint8Array): CrdtPresentation {
    return CrdtPresentation.fromDvo(bytes);
  }

  /** Slides that were laid out as objects, with what `bag` holds for them. */
  static fromComposition(json: string, bag: ResolvedMediaBag, options: string): CrdtPresentation {
    const { pptx, warnings } = placeComposition(json, bag, JSON.parse(options));
    const deck = new CrdtPresentation(pptx);
    deck.#placementWarnings = warnings;
    return deck;
  }

  /** What that needs, as JSON. */
  static compositionNeeds(json: string, options: string): string {
    return JSON.stringify(compositionNeeds(json, JSON.parse(options)));
  }

  static dvoMinorRead(): number {
    return MINOR_READ;
  }

  /** What of a composition is not in the deck as it was. */
  override placementWarnings(): string[] {
    return [...this.#placementWarnings];
  }

  /** Without the file that it began with; `sourceOf` must have answered before. */
  toDvo(): Uint8Array<ArrayBuffer> {
    return toDvo(this);
  }

  /** `language` is that of new text, such as "de-CH". What lies beside the deck and was not handed in is missing there. */
  toPptx(language: string): Uint8Array {
    return toPptx(this, language);
  }
}
