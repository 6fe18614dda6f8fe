/** Code on night ground, whatever the scheme around it. */
export const CODE_LOOK = 'dark overflow-clip rounded-xl border border-trait bg-fond text-texte';
