/** What agents without a model take out of a text that somebody wants remembered, in six languages. */

const PUPILS =
  'pupils|students|children|kids|élèves|enfants|étudiants|schüler(?:innen)?|kinder|lernende|alunn[ie]|bambini|studenti|alumn[oa]s|niñ[oa]s|estudiantes|alun[oa]s|crianças';
/** "3 pupils with glasses" are not the class. */
const SOME_OF_THEM = 'with|who|avec|qui|mit|die|con|che|que|com';
const CLASS_SIZE = new RegExp(
  `(?<![\\d.,])(\\d{1,3}) (?:${PUPILS})(?!\\p{L})(?! (?:${SOME_OF_THEM})(?!\\p{L}))`,
  'iu',
);

export function pupilsIn(text: string): number | undefined {
  const [, count] = CLASS_SIZE.exec(text) ?? [];
  return count === undefined ? undefined : Number(count);
}

const NAME =
  /(?<!\p{L})(?:my name is|je m[’']appelle|ich hei(?:ss|ß)e|mi chiamo|me llamo|chamo-me) ([^.,;!?]+)/iu;

export const nameIn = (text: string): string | undefined => NAME.exec(text)?.[1]?.trim();

const CLOSING =
  /(?<!\p{L})(?:sign|signe|unterschreibe|firmo|assino)(?!\p{L}).*? (?:with|par|avec|mit|con|com) [“"«„]? ?([^”"»“]+?) ?[”"»“]?[.!]?$/iu;

/** The words with which they end a letter. */
export const closingIn = (text: string): string | undefined => CLOSING.exec(text)?.[1];
