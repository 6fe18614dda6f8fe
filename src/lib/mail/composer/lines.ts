/** The lines at the head of a mail, such as its recipients: a name, and what is written beside it. */
export const LINE =
  'flex min-h-11 items-start gap-x-2 border-b border-trait px-4 focus-within:border-focus';
export const LINE_NAME = 'flex h-11 w-16 shrink-0 items-center text-ui text-texte-3';
export const LINE_FIELD =
  'h-11 min-w-0 grow bg-transparent text-(length:--dv-field-text) text-texte placeholder:text-texte-3 focus-visible:outline-hidden';
