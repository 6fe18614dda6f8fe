/** From where a player has a deck: its snapshot as JSON, and its pictures, films and sounds by name. */
export interface PlayerDeckSource {
  deckJson(): Promise<string>;
  assetBytes(name: string): Promise<Uint8Array | null>;
  /** The same as far as its first shown slide, to be seen for as long as the rest is being read. */
  beginning?: PlayerDeckSource | undefined;
}
