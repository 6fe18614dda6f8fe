const word = (words: string) => new RegExp(`(?<!\\p{L})${words}(?!\\p{L})`, 'gu');

/** Wordy phrases of six languages, none of which means anything in another, and slips of the keyboard. */
export const PLAINER: readonly (readonly [wordy: RegExp, plain: string])[] = [
  [word('in order to'), 'to'],
  [word('due to the fact that'), 'because'],
  [word('at this point in time'), 'now'],
  [word('lend a hand'), 'help'],
  [word('dans le but de'), 'pour'],
  [word('en raison du fait que'), 'parce que'],
  [word('donner un coup de main'), 'aider'],
  [word('zum jetzigen Zeitpunkt'), 'jetzt'],
  [word('aufgrund der Tatsache, dass'), 'weil'],
  [word('mithelfen'), 'helfen'],
  [word('allo scopo di'), 'per'],
  [word('a causa del fatto che'), 'perché'],
  [word('dare una mano'), 'aiutare'],
  [word('con el fin de'), 'para'],
  [word('debido al hecho de que'), 'porque'],
  [word('echar una mano'), 'ayudar'],
  [word('com o objetivo de'), 'para'],
  [word('devido ao facto de que'), 'porque'],
  [word('alguma coisa'), 'algo'],
  [/\.{3}/g, '…'],
  [/ {2,}/g, ' '],
];
