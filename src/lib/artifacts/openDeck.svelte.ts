/** The deck that somebody has open beside a conversation, and where they are in it. */
export interface OpenDeck {
  /** Without "art_" before it. */
  artifactId: string;
  /** In deck order; read only by who needs them. */
  readonly slides: readonly { id: string; title: string | null; template: string | null }[];
  /** The slide in sight, from 0. */
  slideIndex: number;
  /** What is chosen on it. */
  objectId: string | null;
}

let open = $state.raw<OpenDeck | null>(null);

export const openDeck = (): OpenDeck | null => open;

/** Null when it closes. */
export function holdOpenDeck(deck: OpenDeck | null): void {
  open = deck;
}
