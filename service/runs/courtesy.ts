export type Courtesy = 'greeting' | 'thanks';

/** In small letters without accents, so that typing in a hurry makes no difference; as long as the text. */
export function plainText(text: string): string {
  return text
    .normalize('NFC')
    .replace(/[\u00C0-\u024F]/g, (letter) => letter.normalize('NFD').charAt(0))
    .replaceAll('’', "'")
    .toLowerCase();
}

/**
 * Takes greetings and thanks off the beginning of what a person writes, and thanks off its end. What
 * stands at the beginning says how it is meant when nothing else is asked for.
 */
export function readCourtesy(text: string): { courtesy: Courtesy | undefined; rest: string } {
  let rest = text.normalize('NFC');
  let courtesy: Courtesy | undefined;
  for (let taken = 0; taken < MOST_AT_ONCE; taken += 1) {
    const plain = plainText(rest);
    const greeting = GREETING.exec(plain) ?? HOW_ARE_YOU.exec(plain);
    const found = greeting ?? THANKS.exec(plain) ?? PRAISE.exec(plain);
    if (!found?.[0]) break;
    courtesy = greeting && courtesy !== 'thanks' ? 'greeting' : 'thanks';
    rest = rest.slice(found[0].length);
  }
  const end = THANKS_AT_THE_END.exec(plainText(rest));
  return { courtesy, rest: end ? rest.slice(0, end.index) : rest };
}

/** "Hello! How are you? Great. OK, thanks." */
const MOST_AT_ONCE = 6;

const THANK_WORDS =
  'thanks|thank (you|u)|thx|ty|cheers|merci|je (vous|te) remercie|danke?|dankeschon|dankesehr|(viele|besten|herzlichen|lieben|tausend) ?n? ?dank|grazie|gracias|obrigad[oa]|(mille|tante|molte) grazie|(muchas|mil) gracias|muito obrigad[oa]';
const GOODBYE_WORDS =
  'bye|bye[ -]bye|goodbye|see you|au revoir|a bientot|bonne (journee|soiree)|tschuss|tschau|auf wiedersehen|bis (bald|dann|spater)|arrivederci|a presto|adios|hasta (luego|pronto)|adeus|tchau|ate (logo|breve)';
const PRAISE_WORDS =
  "ok|okay|oki|alright|wow|oh|great|perfect|super|cool|nice|wonderful|excellent|awesome|brilliant|(very |tres |sehr |molto |muy |muito )?(good|well done|bien|gut|bene|bem|bom)|parfait|genial|top|d'accord|c'est parfait|formidable|toll|prima|perfekt|klasse|wunderbar|alles klar|ottimo|perfetto|benissimo|va bene|perfecto|vale|estupendo|otimo|perfeito|excelente";

/** What may stand between two sentences, or at their end: signs, brackets, little pictures. */
const GAP = String.raw`[\s,.!…:;()\-–—\p{Extended_Pictographic}\u200D\uFE0F]`;
const words = (list: string) => `(?:${list})(?![\\p{L}\\d']|-\\p{L})`;

const GREETING = new RegExp(
  `^[¿¡]*${words(
    'hi+|hiya|hey+|hello+|helo|hullo|good (?:morning|afternoon|evening|day)|bonjour|bonsoir|salut|coucou|hall?o+|hallochen|guten (?:tag|morgen|abend)|gruezi|gru(?:ss|ß) (?:gott|dich|sie)|servus|moin|hoi|salu|ciao|buon ?giorno|buona ?sera|salve|hola|buen[oa]s (?:dias|tardes|noches)|ola|oi|bom dia|boa (?:tarde|noite)',
  )}(?: ${words(
    'there|all|everyone|everybody|again|dovrane|zusammen|alle|allerseits|a tous|tout le monde|a tutti|tutti|a todos|a todas|todos',
  )})*${GAP}*`,
  'u',
);
const HOW_ARE_YOU = new RegExp(
  `^[¿¡]*${words(
    "how are you|how(?:'s| is) it going|what's up|(?:comment )?ca va(?: bien)?|comment (?:vas-tu|allez-vous|vas tu|allez vous|tu vas|vous allez)|wie geht(?:'s|s| es)(?: dir| ihnen| euch)?|wie gehts|come (?:stai|sta|va)|que tal|como esta[s]?|tudo bem|como vai",
  )}(?: (?:today|doing|heute|oggi|hoy|hoje))?(?:${GAP}|\\?)*$`,
  'u',
);
/**
 * Thanks take the rest of their sentence along ("Thanks a lot for the letter!"). A thank-you letter is
 * no thanks, and neither is the French "Merci de préparer …", which asks for something.
 */
const THANKS = new RegExp(
  `^[¿¡]*${words(
    `${THANK_WORDS}|${GOODBYE_WORDS}`,
  )}(?![ -]*(?:you )?(?:letter|note|card|e-?mail|brief|karte|schreiben))(?! d(?:e |')(?!(?:ton|ta|tes|votre|vos|tout|l'|cette|ce|m'avoir)))[^.!?,;:]*${GAP}*`,
  'u',
);
const PRAISE = new RegExp(
  `^[¿¡]*${words(PRAISE_WORDS)}(?:${GAP}+|$)(?=${words(`${THANK_WORDS}|${PRAISE_WORDS}`)}|$)`,
  'u',
);
const THANKS_AT_THE_END = new RegExp(
  `(?:[,.!?;]|\\s[–-])\\s*(?:and )?${words(THANK_WORDS)}(?: [\\p{L}']+){0,3}${GAP}*$`,
  'u',
);
