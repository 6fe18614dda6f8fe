import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { HeadingRecord } from '@dovrane/engines/document/records.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Words } from '../../area/scenario.ts';
import { sentencesOf } from '../../common/sentences.ts';
import { PLAINER } from './plainerWords.ts';
import { readParagraphs } from './readParagraphs.ts';
import type { Revision } from './reviseWord.ts';

/** Shorter ones are headings, greetings and names. */
const FEWEST_WORDS = 5;
const MOST_EDITS = 8;

/** What an agent without a model has to say about any text: plainer words, whom to ask, and two comments. */
export function lookOver(
  document: CrdtEditor,
  locale: Locale,
): Pick<Revision, 'edits' | 'comments'> {
  const headings: HeadingRecord[] = JSON.parse(document.headingsJson());
  const titles = new Set(headings.map(({ block }) => block));
  const texts = readParagraphs(document).flatMap(({ block, text }) =>
    titles.has(block) ? [] : text,
  );
  const sentences = texts
    .flatMap(sentencesOf)
    .filter((sentence) => sentence.split(/\s+/).length >= FEWEST_WORDS);
  const plainer = sentences
    .map((sentence) => ({ find: sentence, replace: inPlainerWords(sentence) }))
    .filter(({ find, replace }) => find !== replace)
    .slice(0, MOST_EDITS);
  const asked = ASKED[locale];
  // It was here before: what it says of every text is said.
  if (texts.some((text) => text.includes(asked))) return { edits: plainer, comments: [] };
  const asTheyAre = sentences.filter((one) => plainer.every(({ find }) => find !== one));
  const last = asTheyAre.at(-1);
  const edits =
    last === undefined ? plainer : [...plainer, { find: last, replace: `${last} ${asked}` }];
  return { edits, comments: commentsOn(asTheyAre, locale) };
}

const inPlainerWords = (sentence: string) =>
  PLAINER.reduce((text, [wordy, plain]) => text.replace(wordy, plain), sentence);

/** People go by a number, and read on where it is short. */
function commentsOn(sentences: readonly string[], locale: Locale): Revision['comments'] {
  const counted = sentences.find((sentence) => /\d/.test(sentence));
  const longest = sentences
    .filter((sentence) => sentence !== counted)
    .toSorted((one, other) => other.length - one.length)
    .at(0);
  return [
    ...(counted === undefined ? [] : [{ about: counted, text: IS_RIGHT[locale] }]),
    ...(longest === undefined ? [] : [{ about: longest, text: SHORTER[locale] }]),
  ];
}

/** What only the person knows stands in brackets, as in all examples. */
const ASKED: Words = {
  en: 'Any questions? [Name and telephone number]',
  fr: 'Des questions ? [Nom et numéro de téléphone]',
  de: 'Noch Fragen? [Name und Telefonnummer]',
  it: 'Domande? [Nome e numero di telefono]',
  es: '¿Alguna pregunta? [Nombre y número de teléfono]',
  pt: 'Alguma pergunta? [Nome e número de telefone]',
};

const IS_RIGHT: Words = {
  en: 'Readers will go by these figures. Are they still right?',
  fr: 'On se fiera à ces chiffres. Sont-ils toujours justes ?',
  de: 'Danach werden sich alle richten. Stimmen die Angaben noch?',
  it: 'Chi legge si baserà su questi numeri. Sono ancora giusti?',
  es: 'Quien lea esto se guiará por estas cifras. ¿Siguen siendo correctas?',
  pt: 'Quem ler vai guiar-se por estes números. Ainda estão certos?',
};

const SHORTER: Words = {
  en: 'Could this be said more briefly?',
  fr: 'Peut-on le dire plus brièvement ?',
  de: 'Lässt sich das kürzer sagen?',
  it: 'Si può dire più in breve?',
  es: '¿Se puede decir más brevemente?',
  pt: 'Isto pode dizer-se de forma mais breve?',
};
