import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Words } from '../../area/scenario.ts';

const MOST_LINES = 3;

/** Answers with the lines that share the most words with a question, as far as that goes without a model. */
export function answerFrom(text: string, question: string, locale: Locale): string {
  // The first word only asks: "When", "Wer".
  const asked = stemsOf(question.trim().replace(/^\S+/, ''));
  const lines = text.split('\n').map((line) => {
    const stems = stemsOf(line);
    return { line: line.trim(), shared: asked.filter((stem) => stems.includes(stem)).length };
  });
  const most = Math.max(...lines.map(({ shared }) => shared));
  if (most === 0) return NOTHING[locale];
  const found = lines.filter(({ shared }) => shared === most).slice(0, MOST_LINES);
  return [FOUND[locale], '', ...found.map(({ line }) => line)].join('\n');
}

/** "Watering" and "waters" are about the same. */
function stemsOf(text: string): string[] {
  const plain = text.normalize('NFKD').replace(/\p{M}/gu, '').toLowerCase();
  return (plain.match(/\p{L}{4,}/gu) ?? []).map((word) => word.slice(0, 5));
}

const FOUND: Words = {
  en: 'This is what the text says about it:',
  fr: 'Voici ce que le texte en dit :',
  de: 'Das steht dazu im Text:',
  it: 'Ecco che cosa ne dice il testo:',
  es: 'Esto es lo que dice el texto al respecto:',
  pt: 'Eis o que o texto diz sobre isso:',
};

const NOTHING: Words = {
  en: 'I found nothing about it in the text.',
  fr: 'Je n’ai rien trouvé à ce sujet dans le texte.',
  de: 'Dazu habe ich im Text nichts gefunden.',
  it: 'Non ho trovato nulla in proposito nel testo.',
  es: 'No he encontrado nada al respecto en el texto.',
  pt: 'Não encontrei nada sobre isso no texto.',
};
