/** From where a player has a deck: its snapshot as JSON, and its pictures, films and sounds by name. */
export interface PlayerDeckSource {
  deckJson(): Promise<string>;
  assetBytes(name: string): Promise<Uint8Array | null>;
}
