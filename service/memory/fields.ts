import { indexedText, searchText } from '../common/searchText.ts';

/**
 * What belongs together without sharing a word: who wants a lesson wants it for their class. Each field
 * is a word of its own in the index, with which memories of it and requests about it are marked.
 */
const FIELDS: Readonly<Record<string, RegExp>> = {
  aboutschool: anyOf(
    'lessons?|class(es|room)?|pupils?|students?|teach\\w*|worksheets?|homework|school\\w*',
    'lecons?|cours|eleves?|ecol\\w*|enseign\\w*|devoirs?|classe',
    'lektion\\w*|unterricht\\w*|\\w*klasse|schul\\w*|lehr\\w*|arbeitsbl\\w*|hausaufgabe\\w*',
    'lezion[ei]|classi|alunn[oiae]|student\\w*|insegn\\w*|compiti|scuola',
    'leccion\\w*|clases?|alumn\\w*|estudiant\\w*|ensen\\w*|deberes|escuela',
    'licao|licoes|aulas?|turmas?|alun[oa]s?|estudant\\w*|ensin\\w*|escola',
  ),
  aboutletters: anyOf(
    'letters?|e-?mails?|sign (my|with|as)|regards|my name',
    'lettres?|courriels?|salutations|je signe|je m.appelle',
    'briefe?|gr(u|ue)(ss|ß)\\w*|unterschreib\\w*|ich heisse',
    'letter[ae]|saluti|firmo|mi chiamo',
    'cartas?|correos?|saludos?|me llamo',
    'cumprimentos|assino|chamo-me',
  ),
};

function anyOf(...languages: string[]): RegExp {
  return new RegExp(`(?<!\\p{L})(${languages.join('|')})(?!\\p{L})`, 'u');
}

export function fieldsOf(text: string): string[] {
  const plain = searchText(text);
  return Object.entries(FIELDS).flatMap(([field, words]) => (words.test(plain) ? field : []));
}

/** What a memory says. */
export interface Said {
  name: string;
  description: string;
  body: string;
}

export const saidIn = ({ name, description, body }: Said): string =>
  `${name} ${description} ${body}`;

/** What the index knows of a memory. */
export function indexedWords(memory: Said): string {
  const said = saidIn(memory);
  return indexedText([said, ...fieldsOf(said)].join(' '));
}
