import { MEMORY_DESCRIPTION_MAX } from '#lib/memory/channels.ts';
import { searchText } from '../common/searchText.ts';
import { sentencesOf } from '../common/sentences.ts';
import type { Noted } from './agentWrites.ts';
import { pupilsIn } from './facts.ts';

/** How people ask for something to be remembered; what comes after it is what they mean. */
const ASKED = beginning(
  "(?:please )?(?:remember|keep in mind|note|do not forget|don't forget)(?: that|:)",
  "(?:retiens|retenez|note[sz]?|souviens-toi|souvenez-vous|rappelle-toi|rappelez-vous|n'oublie[sz]? pas)(?: bien)?(?: que?(?! l'on)|:)",
  '(?:merke? dir|merken sie sich)(?: bitte)?:',
  '(?:ricorda(?:ti)?|ricordi|tieni a mente|non dimenticare)(?: che|:)',
  '(?:recuerd[ae]|ten en cuenta|no olvides)(?: que|:)',
  '(?:lembra-te|lembre-se|recorda|não te esqueças|não se esqueça)(?: de)?(?: que|:)',
);
/** The verb comes last there, so the sentence is kept as it is. */
const ASKED_IN_GERMAN = beginning(
  '(?:bitte )?(?:merke? dir|merken sie sich|denke? daran|denken sie daran|vergiss nicht|vergessen sie nicht)(?: bitte)?, dass',
);

/** What holds for longer than a day when people say it of themselves. */
const CLASS = {
  'my-class': beginning('(?:my|our) class has'),
  'ma-classe': beginning('(?:ma|notre) classe (?:a|compte|comprend)'),
  'meine-klasse': beginning('(?:meine|unsere) klasse (?:hat|zählt)'),
  'la-mia-classe': beginning('(?:la mia|la nostra) classe (?:ha|conta)'),
  'mi-clase': beginning('(?:mi|nuestra) clase (?:tiene|cuenta con)'),
  'a-minha-turma': beginning('a (?:minha|nossa) turma (?:tem|conta com)'),
};
const NAME = {
  'my-name': beginning('my name is'),
  'mon-nom': beginning("je m'appelle"),
  'mein-name': beginning('ich hei(?:ss|ß)e'),
  'il-mio-nome': beginning('mi chiamo'),
  'mi-nombre': beginning('me llamo'),
  'o-meu-nome': beginning('chamo-me'),
};
const CLOSING = {
  'how-i-sign': beginning('i sign (?:my|all)'),
  'ma-signature': beginning('je signe (?:mes|toutes)'),
  'meine-unterschrift': beginning('ich unterschreibe (?:meine|alle)'),
  'la-mia-firma': beginning('firmo (?:le mie|tutte)'),
  'mi-firma': beginning('firmo (?:mis|todas)'),
  'a-minha-assinatura': beginning('assino (?:as minhas|todas)'),
};
const TEACHING = beginning(
  "i teach|j'enseigne|ich unterrichte|(?:io )?insegno|(?:yo )?(?:enseño|doy clases?)|(?:eu )?(?:ensino|dou aulas?)",
);

const PASSING =
  /(?<!\p{L})(today|tomorrow|tonight|now|this week|aujourd'hui|demain|maintenant|cette semaine|heute|morgen|jetzt|diese woche|oggi|domani|adesso|hoy|mañana|ahora|hoje|amanhã|agora)(?!\p{L})/iu;

function beginning(...ways: string[]): RegExp {
  return new RegExp(`^(?:${ways.join('|')})(?!\\p{L})`, 'iu');
}

/** "Remember that …" */
export const asksToRemember = (said: string): boolean =>
  [ASKED, ASKED_IN_GERMAN].some((way) => way.test(said.replaceAll('’', "'")));

/** What a person says for good, as far as that can be understood without a model. */
export function saidForGood(words: string): Noted[] {
  return sentencesOf(words.replaceAll('’', "'")).flatMap((said): Noted[] => {
    const asked = ASKED.exec(said);
    const rest = said.slice(asked?.[0].length ?? 0).trim();
    const isAsked = asked !== null || ASKED_IN_GERMAN.test(said);
    const isLasting = isAboutPerson(rest) && !PASSING.test(rest);
    if (rest.length < 3 || said.endsWith('?') || !(isAsked || isLasting)) return [];
    const body = rest.charAt(0).toLocaleUpperCase() + rest.slice(1);
    return [
      {
        type: 'user',
        name: lastingName(rest) ?? nameOf(body),
        description: body.slice(0, MEMORY_DESCRIPTION_MAX),
        body,
        decayPolicy: named(CLASS, rest) ? 'medium' : 'stable',
        evidence: said,
      },
    ];
  });
}

const named = (names: Readonly<Record<string, RegExp>>, said: string): string | undefined =>
  Object.entries(names).find(([, beginning]) => beginning.test(said))?.[0];

const isAboutPerson = (said: string): boolean =>
  TEACHING.test(said) || [CLASS, NAME, CLOSING].some((names) => named(names, said));

/** Of these there is one, so what is said next takes its place. */
function lastingName(said: string): string | undefined {
  const size = pupilsIn(said) === undefined ? undefined : named(CLASS, said);
  return size ?? named(NAME, said) ?? named(CLOSING, said);
}

const LONGEST_NAME = 40;

/** "Wir haben 22 Kinder" becomes "wir-haben-22-kinder". */
function nameOf(text: string): string {
  const words = searchText(text).match(/[a-z\d]+/g) ?? [];
  const name = words.reduce(
    (name, word) => (name.length + word.length < LONGEST_NAME ? `${name}-${word}` : name),
    '',
  );
  return name.slice(1) || 'note';
}
