import type { Request, Words } from '../../area/scenario.ts';

/** The person tells something in their own words: no question, no order, and more than a word or two. */
export function tellsSomething({
  plain,
  asks,
  orders,
  changes,
  courtesy,
  words,
}: Request): boolean {
  const wants = asks || orders || changes || plain.endsWith('?');
  return !wants && courtesy !== 'thanks' && words > 2;
}

/** Why an agent does not go on with a file. */
export const FILE_HAS_CHANGED: Words = {
  fr: 'Le fichier n’est plus tel que je l’ai écrit. Je n’y ai donc rien changé.',
  en: 'The file is no longer as I wrote it, so I changed nothing in it.',
  de: 'Die Datei ist nicht mehr so, wie ich sie geschrieben habe. Ich habe darum nichts daran geändert.',
  it: 'Il file non è più come l’ho scritto, quindi non ho cambiato nulla.',
  es: 'El archivo ya no está como lo escribí, así que no he cambiado nada.',
  pt: 'O ficheiro já não está como o escrevi, por isso não mudei nada.',
};
