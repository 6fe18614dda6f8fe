/** From where a player has a deck: its snapshot as JSON, and its pictures, films and sounds by name. */
export interface PlayerDeckSource {
  deckJson(): Promise<string>;
  assetBytes(name: string): Promise<Uint8Array | null>;
  /** Where a film or a sound can be played from, for sources that do not have to read it first. */
  mediaAddress?(name: string): string | undefined;
  /** Pictures are read as their slides come near, and not all before the first one. */
  readsLate?: boolean;
  /** The same as far as its first shown slide, to be seen for as long as the rest is being read. */
  beginning?: PlayerDeckSource | undefined;
}
