/** A field without a box of its own, within an entry that has one. */
export const BARE_FIELD =
  'w-full rounded-md border border-transparent bg-transparent px-2 py-2 text-(length:--dv-field-text) text-texte placeholder:text-texte-3 hover:border-trait focus-visible:border-transparent focus-visible:outline-2 focus-visible:outline-focus read-only:hover:border-transparent';
