import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { drawsPicture } from '../../area/drawsPicture.ts';
import type { Request, Scenario, Step } from '../../area/scenario.ts';
import { asksForNewWork, capitalised } from '../../runs/request.ts';
import { presentationSkill } from '../presentationSkill.ts';
import { asksForTest, testSteps } from './deckTest.ts';
import { PICTURE, SLIDES } from './slides.ts';
import { STAIRS } from './stairsPicture.ts';
import { workAlong } from './workAlong.ts';

// All in plain letters.

export const PRESENTATION =
  /(?<!\p{L})(presentations?|slides?|slide ?(show|deck)|power ?point|pptx|diapos?|diapositives?|diaporama|prasentation|folien|presentazione|diapositive|presentacion|diapositivas?|apresentacao|diapositivos?)(?!\p{L})/u;

/** Something new is asked for, and not something about a file that is there. */
export const NEW =
  /^(an?|une?|des|eine|una|uma)?\s*(presentation|slides|powerpoint|diaporama|prasentation|folien|presentazione|presentacion|apresentacao)|(?<!\p{L})(writ|mak|creat|draft|prepar|produc|build|generat|genera|gener|need|redig|ecri|fai[st]|schreib|erstell|verfass|mach|brauch|scriv|crea|cria|fammi|redact|escri|escrev|haz|faz|faca|elabor)\p{L}*|(?<!\p{L})(as|als|come|como|en|em) (an? |une? |eine |una |uma )?(presenta|apresenta|prasenta|slides|folien|dia)/u;

/** What agents have better examples of. */
const OTHER_WORK =
  /(?<!\p{L})(letters?|e-?mails?|lettre|brief|lettera|carta|lessons?|lecon|lektion|lezione|leccion|clase|aula|word|docx|web ?(page|site|seite)|page web|pagina web)(?!\p{L})/u;

/** "the tides" of "the tides as a presentation". */
const BEFORE =
  /^(.*[^\s,])[\s,]+(?:as|in|into|als|en|em|sous|come|como|con|with)(?:\s\p{L}+){0,3}? (?:pr[äeé]sent|apresenta|slide|folien|dia|power)\S*$/iu;

const NO_SUBJECT: Readonly<Record<Locale, string>> = {
  en: '[Subject]',
  fr: '[Sujet]',
  de: '[Thema]',
  it: '[Argomento]',
  es: '[Tema]',
  pt: '[Tema]',
};

function subjectOf({ subject: said, topic, plain, locale }: Request): string {
  const subject = said.replace(AS_PACKAGE, '');
  const before = BEFORE.exec(subject)?.[1];
  if (before) return capitalised(before, locale);
  const isNamed = said !== topic || !PRESENTATION.test(plain);
  return isNamed ? capitalised(subject, locale) : NO_SUBJECT[locale];
}

/** "Add a slide", "füg eine Folie ein". */
export const ADDS_SLIDE =
  /(?<!\p{L})(add|insert|ajout|fug|erganz|aggiung|inseri|anad|agreg|acrescent|adicion)\p{L}*.*(?<!\p{L})(slide|diapo|foli)/u;

/** Our own kind of file, for those who ask for it. */
export const PACKAGE = /(?<!\p{L})dvp(?!\p{L})/u;

/** "as a .dvp package" after the subject. */
const AS_PACKAGE =
  /[\s,]+(?:as|als|en|in|au|come|como|em|with|mit|avec|con|com|and|und|et|y|e)(?:\s\p{L}+){0,2} \.?dvp(?!\p{L}).*$/iu;

export const packs: Step = {
  does: 'use',
  tool: 'package_presentation',
  words: {
    en: 'Puts it into a package',
    fr: 'En fait un paquet',
    de: 'Macht ein Paket daraus',
    it: 'Ne fa un pacchetto',
    es: 'Hace un paquete con ella',
    pt: 'Faz dela um pacote',
  },
  with: { artifact: '{{about}}' },
  keeps: 'packed',
  failure: {
    en: 'I can’t find the presentation any more. Has it been renamed or deleted?',
    fr: 'Je ne trouve plus la présentation. A-t-elle été renommée ou supprimée ?',
    de: 'Ich finde die Präsentation nicht mehr. Wurde sie umbenannt oder gelöscht?',
    it: 'Non trovo più la presentazione. È stata rinominata o eliminata?',
    es: 'Ya no encuentro la presentación. ¿Se ha renombrado o eliminado?',
    pt: 'Já não encontro a apresentação. Terá sido renomeada ou eliminada?',
  },
};

export const saysWhere: Step = {
  does: 'say',
  when: 'packed',
  words: {
    en: 'The same presentation is among the files of this conversation as a package: `{{packed}}`',
    fr: 'La même présentation se trouve parmi les fichiers de cette conversation, en paquet : `{{packed}}`',
    de: 'Dieselbe Präsentation liegt als Paket bei den Dateien dieses Gesprächs: `{{packed}}`',
    it: 'La stessa presentazione è tra i file di questa conversazione, come pacchetto: `{{packed}}`',
    es: 'La misma presentación está entre los archivos de esta conversación, como paquete: `{{packed}}`',
    pt: 'A mesma apresentação está entre os ficheiros desta conversa, como pacote: `{{packed}}`',
  },
};

/** Writes a presentation while the person looks on. */
export const presentation: Scenario = {
  name: 'presentation',
  title: 'Writes a presentation, slide by slide',
  skill: presentationSkill,
  suits: (request) =>
    asksForNewWork(request) &&
    PRESENTATION.test(request.plain) &&
    NEW.test(request.plain) &&
    !OTHER_WORK.test(request.plain),
  reads: (request) => ({
    about: subjectOf(request),
    ...(PACKAGE.test(request.plain) && { package: 'dvp' }),
  }),
  steps: [
    {
      does: 'think',
      words: {
        en: 'A presentation: each slide says one thing, and its title says it already. An overview leads to the parts, figures become a chart, and what is to be said goes into the notes.',
        fr: 'Une présentation : chaque diapositive dit une seule chose, et son titre la dit déjà. Un aperçu mène aux parties, les chiffres deviennent un graphique, et ce qu’il faut dire va dans les notes.',
        de: 'Eine Präsentation: Jede Folie sagt eine Sache, und ihr Titel sagt sie schon. Eine Übersicht führt zu den Teilen, Zahlen werden zum Diagramm, und was zu sagen ist, kommt in die Notizen.',
        it: 'Una presentazione: ogni diapositiva dice una cosa sola, e il titolo la dice già. Un riepilogo porta alle parti, le cifre diventano un grafico e ciò che c’è da dire va nelle note.',
        es: 'Una presentación: cada diapositiva dice una sola cosa, y su título ya la dice. Un resumen lleva a las partes, las cifras se vuelven un gráfico y lo que hay que decir va en las notas.',
        pt: 'Uma apresentação: cada diapositivo diz uma só coisa, e o título já a diz. Um resumo leva às partes, os números tornam-se um gráfico e o que há a dizer fica nas notas.',
      },
    },
    drawsPicture(PICTURE, STAIRS),
    {
      does: 'use',
      tool: 'write_presentation',
      words: {
        en: 'Writes the slides',
        fr: 'Rédige les diapositives',
        de: 'Schreibt die Folien',
        it: 'Scrive le diapositive',
        es: 'Escribe las diapositivas',
        pt: 'Escreve os diapositivos',
      },
      with: { title: '{{about}}', slides: SLIDES },
    },
    { ...packs, when: 'package' },
    {
      does: 'say',
      words: {
        en: 'The presentation is ready: **{{about}}**. It is a written example that suits any subject. What only you know stands in [brackets]: write it right on the slides, and put your figures in the place of these. Downloaded, it opens in any office program; what you could say stands in the notes.',
        fr: 'La présentation est prête : **{{about}}**. C’est un exemple écrit d’avance, valable pour n’importe quel sujet. Ce que vous seul savez se trouve entre [crochets] : écrivez-le directement sur les diapositives, et remplacez les chiffres par les vôtres. Téléchargée, elle s’ouvre dans tout programme de bureautique ; ce que vous pourriez dire se trouve dans les notes.',
        de: 'Die Präsentation ist bereit: **{{about}}**. Es ist ein geschriebenes Beispiel, das zu jedem Thema passt. Was nur Sie wissen, steht in [Klammern]: Schreiben Sie es direkt auf die Folien, und ersetzen Sie die Zahlen durch Ihre. Heruntergeladen öffnet sie sich in jedem Büroprogramm; was Sie dazu sagen könnten, steht in den Notizen.',
        it: 'La presentazione è pronta: **{{about}}**. È un esempio già scritto, adatto a qualsiasi argomento. Quello che sai solo tu sta tra [parentesi]: scrivilo direttamente sulle diapositive, e sostituisci le cifre con le tue. Scaricata, si apre in qualsiasi programma per ufficio; ciò che potresti dire sta nelle note.',
        es: 'La presentación está lista: **{{about}}**. Es un ejemplo ya escrito que sirve para cualquier tema. Lo que solo tú sabes está entre [corchetes]: escríbelo directamente en las diapositivas, y cambia las cifras por las tuyas. Descargada, se abre en cualquier programa de oficina; lo que podrías decir está en las notas.',
        pt: 'A apresentação está pronta: **{{about}}**. É um exemplo já escrito que serve para qualquer tema. O que falta saber está entre [parênteses] e escreve-se diretamente nos diapositivos, tal como os números, que são para substituir. Depois de transferida, abre-se em qualquer programa de escritório; o que se pode dizer está nas notas.',
      },
    },
    saysWhere,
  ],
  next: [
    {
      name: 'presentationSlide',
      hears: ({ plain }, known) =>
        ADDS_SLIDE.test(plain) ? { ...known, artifact: known['about'] ?? '' } : undefined,
      steps: workAlong.steps,
    },
    {
      name: 'presentationTest',
      hears: ({ plain }, known) =>
        asksForTest(plain) ? { ...known, artifact: known['about'] ?? '' } : undefined,
      steps: testSteps,
    },
    {
      name: 'presentationPackage',
      hears: ({ plain }, known) => (PACKAGE.test(plain) ? known : undefined),
      steps: [packs, saysWhere],
    },
  ],
};
