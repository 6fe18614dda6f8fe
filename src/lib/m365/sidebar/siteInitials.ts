const SHORT_WORD = 3;

/** Up to two letters, of the words that say most: "Équipe de vente" gives "ÉV". */
export function siteInitials(name: string): string {
  const words = name.normalize('NFC').match(/[\p{L}\p{N}]+/gu) ?? [];
  const telling = words.filter((word) => word.length > SHORT_WORD || /^[\p{Lu}\p{N}]/u.test(word));
  const chosen = telling.length > 0 ? telling : words;
  return chosen
    .slice(0, 2)
    .map((word) => [...word][0])
    .join('')
    .toLocaleUpperCase();
}
