/** Something that can be put where its payload is welcome. */
export interface Token {
  /** Of its block. */
  id: string;
  payload: string;
  label: string;
}

/** What somebody has taken up, to put it down elsewhere on the slide. Whoever sits here has one hand. */
export const hand = $state<{ held: Token | undefined }>({ held: undefined });
