/** A language of the interface. */
export interface Language {
  /** Of two letters. */
  code: string;
  /** As its speakers call it. */
  name: string;
  /** The page in that language, where each has an address of its own. */
  href?: string | undefined;
}
