import type { Words } from '../../area/scenario.ts';

/** A page that agents can read. Its address stands in a domain that belongs to nobody. */
export interface WebPage {
  url: string;
  site: string;
  title: Words;
  /** Missing on a page that does not answer. */
  text?: Words;
}

export function webPageAt(url: string): WebPage | undefined {
  return webPages.find((page) => page.url === url);
}

/** A few pages about learning, since that is of use for any subject. */
export const webPages: readonly WebPage[] = [
  {
    url: 'https://memory-lab.example/testing-yourself',
    site: 'Memory Lab',
    title: {
      en: 'Testing yourself beats reading again',
      fr: 'Se tester vaut mieux que relire',
      de: 'Sich abfragen hilft mehr als noch einmal lesen',
      it: 'Interrogarsi rende più che rileggere',
      es: 'Preguntarse rinde más que releer',
      pt: 'Testar-se rende mais do que reler',
    },
    text: {
      en: 'Recalling something from memory strengthens it more than reading it again. Readers feel surer after a second reading, but a week later those who tested themselves know more.',
      fr: 'Retrouver une chose de mémoire la consolide davantage qu’une relecture. Relire donne plus d’assurance, mais une semaine plus tard, ceux qui se sont testés en savent plus.',
      de: 'Etwas aus dem Gedächtnis zu holen festigt es stärker, als es noch einmal zu lesen. Wer zweimal liest, fühlt sich sicherer; wer sich abfragt, weiss nach einer Woche mehr.',
      it: 'Richiamare qualcosa alla memoria la rafforza più di una rilettura. Chi rilegge si sente più sicuro, ma dopo una settimana chi si è interrogato ne sa di più.',
      es: 'Recuperar algo de la memoria lo refuerza más que volver a leerlo. Quien relee se siente más seguro, pero una semana después sabe más quien se puso a prueba.',
      pt: 'Ir buscar algo à memória reforça-o mais do que voltar a ler. Quem relê sente-se mais seguro, mas uma semana depois sabe mais quem se testou.',
    },
  },
  {
    url: 'https://study-notes.example/spread-it-out',
    site: 'Study Notes',
    title: {
      en: 'Three short sessions, not one long one',
      fr: 'Trois séances courtes plutôt qu’une longue',
      de: 'Dreimal kurz statt einmal lang',
      it: 'Tre sessioni brevi invece di una lunga',
      es: 'Tres sesiones cortas en vez de una larga',
      pt: 'Três sessões curtas em vez de uma longa',
    },
    text: {
      en: 'The same hour of study lasts longer when it is spread over several days. A little forgetting in between is no loss: the effort of remembering is what makes it stay.',
      fr: 'La même heure d’étude laisse plus de traces si elle est répartie sur plusieurs jours. Un peu d’oubli entre deux n’est pas une perte : c’est l’effort de se souvenir qui fixe.',
      de: 'Dieselbe Lernstunde hält länger vor, wenn sie auf mehrere Tage verteilt ist. Etwas Vergessen dazwischen schadet nicht: Die Mühe des Erinnerns sorgt dafür, dass es bleibt.',
      it: 'La stessa ora di studio dura di più se è distribuita su vari giorni. Dimenticare un po’ nel frattempo non è una perdita: è lo sforzo di ricordare che fissa.',
      es: 'La misma hora de estudio dura más si se reparte en varios días. Olvidar un poco entre medias no es una pérdida: lo que fija es el esfuerzo de recordar.',
      pt: 'A mesma hora de estudo dura mais quando se reparte por vários dias. Esquecer um pouco pelo meio não é uma perda: é o esforço de lembrar que fixa.',
    },
  },
  {
    url: 'https://classroom.example/worked-examples',
    site: 'The Classroom',
    title: {
      en: 'Beginners learn from worked examples',
      fr: 'On débute mieux avec des exemples résolus',
      de: 'Wer anfängt, lernt an gelösten Beispielen',
      it: 'Chi comincia impara da esempi svolti',
      es: 'Quien empieza aprende con ejemplos resueltos',
      pt: 'Quem começa aprende com exemplos resolvidos',
    },
    text: {
      en: 'Whoever is new to a subject learns more from following a solved example than from solving one alone. Later it is the other way round, and the examples should step back.',
      fr: 'Qui découvre un sujet apprend plus en suivant un exemple résolu qu’en cherchant seul. Plus tard, c’est l’inverse, et les exemples doivent s’effacer.',
      de: 'Wer neu in einem Thema ist, lernt mehr, wenn er einem gelösten Beispiel folgt, als wenn er allein eines löst. Später ist es umgekehrt, und die Beispiele sollten zurücktreten.',
      it: 'Chi è nuovo a un argomento impara di più seguendo un esempio svolto che risolvendone uno da solo. Più avanti è il contrario, e gli esempi devono farsi da parte.',
      es: 'Quien es nuevo en un tema aprende más siguiendo un ejemplo resuelto que resolviendo uno a solas. Más adelante ocurre lo contrario, y los ejemplos deben retirarse.',
      pt: 'Quem é novo num tema aprende mais a seguir um exemplo resolvido do que a resolver um sozinho. Mais tarde é ao contrário, e os exemplos devem recuar.',
    },
  },
  {
    url: 'https://old-archive.example/mixing-subjects',
    site: 'Old Archive',
    title: {
      en: 'Mixing subjects',
      fr: 'Alterner les matières',
      de: 'Themen abwechseln',
      it: 'Alternare le materie',
      es: 'Alternar materias',
      pt: 'Alternar matérias',
    },
  },
];
