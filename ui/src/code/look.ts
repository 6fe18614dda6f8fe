/** Code on night ground, whatever the scheme around it. */
export const CODE_LOOK = 'dark overflow-clip rounded-xl border border-trait bg-fond text-texte';
/** Words that are written in the same editor. */
export const PROSE_LOOK = 'overflow-clip rounded-xl border border-champ-bord bg-carte text-texte';
