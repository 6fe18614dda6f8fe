import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Known, Words } from '../../area/scenario.ts';
import type { ClassAge } from './classAge.ts';

/** For whom a lesson is written: those who don't write yet, children, and everybody else. */
type Readers = 'small' | 'children' | 'adults';

const OLDEST: Readonly<Record<'small' | 'children', number>> = { small: 6, children: 15 };

/** What fills a lesson's files, so that they suit the age of the class. */
export function lessonWords(locale: Locale, age?: ClassAge, pupils = ''): Known {
  const { from = Infinity, years } = age ?? {};
  const readers = from <= OLDEST.small ? 'small' : from <= OLDEST.children ? 'children' : 'adults';
  const reads = readers === 'small' ? 'small' : 'adults';
  return {
    aim: AIMS[readers][locale],
    guesses: GUESSES[reads][locale],
    work: WORK[reads][locale],
    questions: QUESTIONS[readers][locale],
    ...groupWords(locale, pupils),
    ...(years !== undefined && { years }),
    ...(readers !== 'adults' && { young: 'yes' }),
  };
}

/** How many they are, as far as that is known. */
export function groupWords(locale: Locale, pupils: string): Known {
  const sheets = String(Math.ceil(Number(pupils) / 2));
  const group = GROUP[locale].replace('{{pupils}}', pupils).replace('{{sheets}}', sheets);
  return { pupils, group: pupils && `\n\n${group}` };
}

const GROUP: Words = {
  fr: '**Classe :** {{pupils}} élèves, donc {{sheets}} fiches.',
  en: '**Class:** {{pupils}} pupils, so {{sheets}} worksheets.',
  de: '**Klasse:** {{pupils}} Kinder, also {{sheets}} Arbeitsblätter.',
  it: '**Classe:** {{pupils}} alunni, quindi {{sheets}} schede.',
  es: '**Clase:** {{pupils}} alumnos, es decir, {{sheets}} hojas.',
  pt: '**Turma:** {{pupils}} alunos, ou seja, {{sheets}} fichas.',
};

const AIMS: Record<Readers, Words> = {
  adults: {
    fr: 'à la fin, chacun peut l’expliquer en trois phrases à lui.',
    en: 'at the end, everybody can explain it in three sentences of their own.',
    de: 'Am Schluss können es alle in drei eigenen Sätzen erklären.',
    it: 'alla fine ognuno sa spiegarlo in tre frasi proprie.',
    es: 'al final, cada cual puede explicarlo en tres frases propias.',
    pt: 'no fim, cada um sabe explicar o tema em três frases suas.',
  },
  children: {
    fr: 'à la fin, chaque enfant peut l’expliquer avec un dessin et une phrase à lui.',
    en: 'at the end, every child can explain it with a drawing and one sentence of their own.',
    de: 'Am Schluss können es alle Kinder mit einer Zeichnung und einem eigenen Satz erklären.',
    it: 'alla fine ogni bambino sa spiegarlo con un disegno e una frase propria.',
    es: 'al final, cada niño puede explicarlo con un dibujo y una frase propia.',
    pt: 'no fim, cada criança sabe explicar o tema com um desenho e uma frase sua.',
  },
  small: {
    fr: 'à la fin, chaque enfant peut montrer sur son dessin ce qui vient d’abord et ce qui vient après.',
    en: 'at the end, every child can show on their drawing what comes first and what comes next.',
    de: 'Am Schluss können alle Kinder auf ihrer Zeichnung zeigen, was zuerst kommt und was danach.',
    it: 'alla fine ogni bambino sa mostrare sul suo disegno che cosa viene prima e che cosa dopo.',
    es: 'al final, cada niño puede mostrar en su dibujo qué va primero y qué va después.',
    pt: 'no fim, cada criança sabe mostrar no seu desenho o que vem primeiro e o que vem depois.',
  },
};

const GUESSES: Record<'small' | 'adults', Words> = {
  adults: {
    fr: 'Les hypothèses sont notées, aucune n’est jugée',
    en: 'Guesses are written down, none is judged',
    de: 'Vermutungen aufschreiben, keine wird bewertet',
    it: 'Si scrivono le ipotesi, nessuna viene giudicata',
    es: 'Se anotan las conjeturas, ninguna se juzga',
    pt: 'Escrevem-se as hipóteses, nenhuma é julgada',
  },
  small: {
    fr: 'Les hypothèses sont dessinées, aucune n’est jugée',
    en: 'Guesses are drawn, none is judged',
    de: 'Vermutungen zeichnen, keine wird bewertet',
    it: 'Si disegnano le ipotesi, nessuna viene giudicata',
    es: 'Se dibujan las conjeturas, ninguna se juzga',
    pt: 'Desenham-se as hipóteses, nenhuma é julgada',
  },
};

const WORK: Record<'small' | 'adults', Words> = {
  adults: {
    fr: 'La fiche de travail, avec le livre ou un texte',
    en: 'The worksheet, with the book or a text',
    de: 'Das Arbeitsblatt, mit dem Buch oder einem Text',
    it: 'La scheda di lavoro, con il libro o un testo',
    es: 'La hoja de trabajo, con el libro o un texto',
    pt: 'A ficha de trabalho, com o livro ou um texto',
  },
  small: {
    fr: 'La fiche de travail, lue à voix haute, une question après l’autre',
    en: 'The worksheet, read aloud, one question after the other',
    de: 'Das Arbeitsblatt, vorgelesen, eine Frage nach der anderen',
    it: 'La scheda di lavoro, letta ad alta voce, una domanda dopo l’altra',
    es: 'La hoja de trabajo, leída en voz alta, una pregunta tras otra',
    pt: 'A ficha de trabalho, lida em voz alta, uma pergunta de cada vez',
  },
};

const QUESTIONS: Record<Readers, Words> = {
  adults: {
    fr: `1. Quelle était votre hypothèse au départ ? Une phrase.
2. De quels trois mots un débutant a-t-il besoin ? Dites ce que chacun signifie.
3. Dessinez, avec des flèches pour ce qui mène à quoi.
4. Où l’avez-vous déjà rencontré vous-même ?
5. Que voulez-vous encore savoir ?`,
    en: `1. What did you guess before you began? One sentence.
2. Which three words does a newcomer need? Say what each means.
3. Draw it, with arrows for what leads to what.
4. Where have you met it yourself?
5. What do you still want to know?`,
    de: `1. Was war Ihre Vermutung am Anfang? Ein Satz.
2. Welche drei Wörter braucht jemand, der neu ist? Erklären Sie jedes.
3. Zeichnen Sie es, mit Pfeilen für das, was zu was führt.
4. Wo ist es Ihnen selbst schon begegnet?
5. Was möchten Sie noch wissen?`,
    it: `1. Qual era la tua ipotesi all’inizio? Una frase.
2. Di quali tre parole ha bisogno chi comincia? Spiegale.
3. Disegnalo, con frecce per ciò che porta a che cosa.
4. Dove l’hai già incontrato?
5. Che cosa vuoi ancora sapere?`,
    es: `1. ¿Cuál era tu conjetura al principio? Una frase.
2. ¿Qué tres palabras necesita quien empieza? Explica cada una.
3. Dibújalo, con flechas para lo que lleva a qué.
4. ¿Dónde te lo has encontrado ya?
5. ¿Qué quieres saber todavía?`,
    pt: `1. Qual era a hipótese no início? Uma frase.
2. De que três palavras precisa quem começa? Explicar cada uma.
3. Desenhar, com setas para o que leva a quê.
4. Onde é que isto já apareceu no dia a dia?
5. O que falta ainda saber?`,
  },
  children: {
    fr: `1. Que pensais-tu au début ? Écris une phrase.
2. Cherche deux mots nouveaux. Que veulent-ils dire ?
3. Dessine ce qui se passe. Une flèche montre ce qui vient après.
4. Où l’as-tu déjà vu ?
5. Qu’aimerais-tu encore demander ?`,
    en: `1. What did you think at the beginning? Write one sentence.
2. Find two new words. What do they mean?
3. Draw what happens. An arrow shows what comes next.
4. Where have you seen it before?
5. What would you still like to ask?`,
    de: `1. Was hast du am Anfang gedacht? Schreib einen Satz.
2. Such zwei neue Wörter. Was bedeuten sie?
3. Zeichne, was geschieht. Ein Pfeil zeigt, was danach kommt.
4. Wo hast du es schon gesehen?
5. Was möchtest du noch fragen?`,
    it: `1. Che cosa pensavi all’inizio? Scrivi una frase.
2. Cerca due parole nuove. Che cosa vogliono dire?
3. Disegna che cosa succede. Una freccia mostra che cosa viene dopo.
4. Dove l’hai già visto?
5. Che cosa vorresti ancora chiedere?`,
    es: `1. ¿Qué pensabas al principio? Escribe una frase.
2. Busca dos palabras nuevas. ¿Qué quieren decir?
3. Dibuja lo que pasa. Una flecha muestra lo que viene después.
4. ¿Dónde lo has visto ya?
5. ¿Qué te gustaría preguntar todavía?`,
    pt: `1. Qual foi a primeira ideia? Escrever uma frase.
2. Procurar duas palavras novas. O que querem dizer?
3. Desenhar o que acontece. Uma seta mostra o que vem depois.
4. Onde é que já se viu isto?
5. Que pergunta falta ainda fazer?`,
  },
  small: {
    fr: `1. Que se passe-t-il, à ton avis ? Dessine-le.
2. Qu’est-ce qui vient d’abord ? Et après ? Dessine les deux.
3. Dis un mot nouveau à ton voisin.
4. Où l’as-tu déjà vu ? Raconte.`,
    en: `1. What do you think happens? Draw it.
2. What comes first? What comes next? Draw both.
3. Say one new word to the child beside you.
4. Where have you seen it before? Tell us.`,
    de: `1. Was geschieht wohl? Zeichne es.
2. Was kommt zuerst? Was kommt danach? Zeichne beides.
3. Sag dem Kind neben dir ein neues Wort.
4. Wo hast du es schon gesehen? Erzähl.`,
    it: `1. Secondo te, che cosa succede? Disegnalo.
2. Che cosa viene prima? E dopo? Disegna tutte e due le cose.
3. Di’ una parola nuova al bambino vicino a te.
4. Dove l’hai già visto? Racconta.`,
    es: `1. ¿Qué crees que pasa? Dibújalo.
2. ¿Qué va primero? ¿Y después? Dibuja las dos cosas.
3. Dile una palabra nueva a quien tienes al lado.
4. ¿Dónde lo has visto ya? Cuéntalo.`,
    pt: `1. O que será que acontece? Desenhar.
2. O que vem primeiro? E depois? Desenhar as duas coisas.
3. Dizer uma palavra nova ao colega do lado.
4. Onde é que já se viu isto? Contar aos outros.`,
  },
};
