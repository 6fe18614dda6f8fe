import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { drawsPicture } from '../../area/drawsPicture.ts';
import type { Request, Scenario } from '../../area/scenario.ts';
import { asksForNewWork } from '../../runs/request.ts';
import { STEPS_PICTURE } from './stepsPicture.ts';
import { PICTURE, TEXT, TITLE } from './wordReportWords.ts';

// All in plain letters.

/** The program, or a file of it; in "a 500-word report" it is neither. */
const WORD_FILE =
  /(?<!\p{L})(docx|(?<!\d[ -]|\p{L}-|hundred |thousand )word[- ]?(doc|dok|dat|files?|reports?|bericht|format)\p{L}*|(document[eo]?|dokument|bericht|rapport|fichier|file|relazione|informe|archivo|relatorio|ficheiro|arquivo|formato?)( de| do)? word|(in|als|mit|en|em|sous) word)(?!\p{L})/u;

/** Something new is asked for, and not something about a file that is there. */
const NEW =
  /^(an?|une?|ein|einen|uno|una|uma?|word|report|bericht|rapport|relazione|informe|relatorio)(?!\p{L})|(?<!\p{L})(writ|mak|creat|draft|prepar|produc|generat|genera|gener|need|redig|ecri|fai[st]|schreib|erstell|verfass|mach|brauch|scriv|crea|cria|fammi|redact|escri|escrev|haz|faz|faca)\p{L}*/u;

/** What agents have better examples of, whatever the kind of file. */
const OTHER_WORK =
  /(?<!\p{L})(letter|mail|lettre|brief|lettera|carta|lesson|lecon|lektion|lezione|leccion|clase|aula|sources|quellen|fonti|fuentes|fontes|(make|mach) (it|this|that|es|das))(?!\p{L})/u;

/** "the tides" of "the tides as a Word document". */
const BEFORE_WORD =
  /^(.*[^\s,])[\s,]+(?:as|in|into|als|im|mit|en|em|num|au|dans|sous|come|como|con|with)(?:\s\p{L}+){0,3}? (?:\p{L}+-)?(?:word(?:\b|d)\S*|docx)(?:\s\S+)?$/iu;

const NO_SUBJECT: Readonly<Record<Locale, string>> = {
  en: '[subject]',
  fr: '[sujet]',
  de: '[Thema]',
  it: '[argomento]',
  es: '[tema]',
  pt: '[tema]',
};

function subjectOf({ subject, topic, plain, locale }: Request): string {
  if (subject === topic && WORD_FILE.test(plain)) return NO_SUBJECT[locale];
  return BEFORE_WORD.exec(subject)?.[1] ?? subject;
}

/** Writes a report as a Word file while the person reads along. */
export const wordReport: Scenario = {
  name: 'wordReport',
  title: 'Writes a report as a Word file, section by section',
  suits: (request) =>
    asksForNewWork(request) &&
    WORD_FILE.test(request.plain) &&
    NEW.test(request.plain) &&
    !OTHER_WORK.test(request.plain),
  reads: (request) => ({ about: subjectOf(request) }),
  steps: [
    {
      does: 'think',
      words: {
        en: 'A report for Word. The result comes first, then how it was found, a table with the findings, and at the end who does what by when.',
        fr: 'Un rapport pour Word. Le résultat vient en premier, puis la démarche, un tableau des constats, et à la fin qui fait quoi et pour quand.',
        de: 'Ein Bericht für Word. Zuerst kommt das Ergebnis, dann der Weg dorthin, eine Tabelle mit den Befunden und am Schluss, wer was bis wann tut.',
        it: 'Una relazione per Word. Prima il risultato, poi come ci si è arrivati, una tabella con quanto emerso e alla fine chi fa che cosa ed entro quando.',
        es: 'Un informe para Word. Primero va el resultado, luego cómo se llegó a él, una tabla con lo encontrado y al final quién hace qué y para cuándo.',
        pt: 'Um relatório para Word. Primeiro vem o resultado, depois o caminho até lá, uma tabela com o que se encontrou e no fim quem faz o quê e até quando.',
      },
    },
    drawsPicture(PICTURE, STEPS_PICTURE),
    {
      does: 'use',
      tool: 'write_word_document',
      words: {
        en: 'Writes the report',
        fr: 'Rédige le rapport',
        de: 'Schreibt den Bericht',
        it: 'Scrive la relazione',
        es: 'Escribe el informe',
        pt: 'Escreve o relatório',
      },
      with: { title: TITLE, text: TEXT },
    },
    {
      does: 'say',
      words: {
        en: 'The report is ready as a Word file: **{{about}}**. It is a written example that suits any subject. What only you know stands in [brackets]; the headings, the table and the page numbers are those of Word, so you can go on writing there.',
        fr: 'Le rapport est prêt, en fichier Word : **{{about}}**. C’est un exemple écrit d’avance, valable pour n’importe quel sujet. Ce que vous seul savez se trouve entre [crochets] ; les titres, le tableau et les numéros de page sont ceux de Word, vous pouvez donc continuer là-bas.',
        de: 'Der Bericht ist als Word-Datei bereit: **{{about}}**. Es ist ein geschriebenes Beispiel, das zu jedem Thema passt. Was nur Sie wissen, steht in [Klammern]; Überschriften, Tabelle und Seitenzahlen sind die von Word, Sie können also dort weiterschreiben.',
        it: 'La relazione è pronta come file Word: **{{about}}**. È un esempio già scritto, adatto a qualsiasi argomento. Quello che sai solo tu sta tra [parentesi]; titoli, tabella e numeri di pagina sono quelli di Word, quindi puoi continuare lì.',
        es: 'El informe está listo como archivo de Word: **{{about}}**. Es un ejemplo ya escrito que sirve para cualquier tema. Lo que solo tú sabes está entre [corchetes]; los títulos, la tabla y los números de página son los de Word, así que puedes seguir escribiendo allí.',
        pt: 'O relatório está pronto como ficheiro Word: **{{about}}**. É um exemplo já escrito que serve para qualquer tema. O que falta saber está entre [parênteses]; os títulos, a tabela e os números de página são os do Word, por isso pode continuar-se lá.',
      },
    },
  ],
};
