import type { Scenario } from '../../area/scenario.ts';
import { researchSkill } from '../skills/research.ts';
import {
  EXAMPLES,
  readSources,
  research,
  SEARCH,
  SPREADING,
  TESTING,
  weighSources,
} from './research.ts';

/** "How to remember", "how people learn", in plain letters. */
const HOW_TO_LEARN = new RegExp(
  `(?<!\\p{L})(${[
    'how (to|people|we|you|i|pupils|students|children|adults)( best| can)? (learn|remember|memori[sz]e|study)',
    'comment (bien |mieux )?(on |nous )?(retenir|retient|retenons|apprendre|apprend|apprenons|memoriser|reviser)',
    'wie (man|wir|kinder|schuler|erwachsene)( \\p{L}+)? (behalt|behalten|lernt|lernen|merkt|merken)',
    'come (si )?(ricorda|impara|memorizza|studia)(re)?',
    'como (se )?(recordar|recuerda|aprender|aprende|memorizar|estudiar)',
    'como (se )?(reter|retem|aprender|aprende|memorizar|estudar|lembrar)',
  ].join('|')})(?!\\p{L})`,
  'u',
);

/** What the enclosed pages answer themselves: the report says what they found out. */
export const researchLearning: Scenario = {
  name: 'researchLearning',
  title: 'Researches how people learn, and writes a report with sources',
  skill: researchSkill,
  suits: (request) => HOW_TO_LEARN.test(request.plain) && research.suits?.(request) === true,
  steps: [
    weighSources,
    {
      does: 'use',
      tool: 'web_search',
      with: {
        searchId: SEARCH,
        query: {
          en: 'what helps people remember what they learn',
          fr: 'ce qui aide à retenir ce que l’on apprend',
          de: 'was hilft, Gelerntes zu behalten',
          it: 'che cosa aiuta a ricordare quello che si impara',
          es: 'qué ayuda a recordar lo que se aprende',
          pt: 'o que ajuda a reter o que se aprende',
        },
      },
      words: {
        en: 'Looks for sources',
        fr: 'Cherche des sources',
        de: 'Sucht Quellen',
        it: 'Cerca fonti',
        es: 'Busca fuentes',
        pt: 'Procura fontes',
      },
    },
    readSources,
    {
      does: 'report',
      path: {
        en: 'report-remembering.md',
        fr: 'rapport-retenir.md',
        de: 'bericht-behalten.md',
        it: 'rapporto-ricordare.md',
        es: 'informe-recordar.md',
        pt: 'relatorio-reter.md',
      },
      title: {
        en: 'How to remember what you learn',
        fr: 'Retenir ce que l’on apprend',
        de: 'Gelerntes behalten',
        it: 'Ricordare quello che si impara',
        es: 'Recordar lo que se aprende',
        pt: 'Reter o que se aprende',
      },
      sources: [TESTING, SPREADING, EXAMPLES],
      sections: [
        {
          title: {
            en: 'Ask yourself instead of reading again',
            fr: 'S’interroger plutôt que relire',
            de: 'Sich abfragen statt noch einmal lesen',
            it: 'Interrogarsi invece di rileggere',
            es: 'Preguntarse en vez de releer',
            pt: 'Fazer perguntas a si próprio em vez de reler',
          },
          text: {
            en: 'What you recall from memory stays better than what you read again. A second reading makes you feel surer, but a week later those who tested themselves know more [1]. So close the book after each chapter, and write down what it said.',
            fr: 'Ce que l’on retrouve de mémoire reste mieux que ce que l’on relit. Relire rassure, mais une semaine plus tard, ceux qui se sont testés en savent plus [1]. Après chaque chapitre, fermez donc le livre et notez ce qu’il disait.',
            de: 'Was Sie aus dem Gedächtnis holen, bleibt besser als das, was Sie noch einmal lesen. Zweites Lesen gibt ein sicheres Gefühl, doch wer sich abfragt, weiss nach einer Woche mehr [1]. Schliessen Sie also nach jedem Kapitel das Buch und schreiben Sie auf, was darin stand.',
            it: 'Quello che richiami alla memoria resta meglio di quello che rileggi. Rileggere dà sicurezza, ma dopo una settimana chi si è interrogato ne sa di più [1]. Dopo ogni capitolo chiudi quindi il libro e scrivi che cosa diceva.',
            es: 'Lo que recuperas de memoria queda mejor que lo que relees. Releer da seguridad, pero una semana después sabe más quien se puso a prueba [1]. Así que cierra el libro después de cada capítulo y escribe lo que decía.',
            pt: 'O que se vai buscar à memória fica melhor do que o que se relê. Reler dá segurança, mas uma semana depois sabe mais quem se testou [1]. Por isso, depois de cada capítulo, feche o livro e escreva o que ele dizia.',
          },
        },
        {
          title: {
            en: 'Spread the time over several days',
            fr: 'Répartir le temps sur plusieurs jours',
            de: 'Die Zeit auf mehrere Tage verteilen',
            it: 'Distribuire il tempo su più giorni',
            es: 'Repartir el tiempo en varios días',
            pt: 'Repartir o tempo por vários dias',
          },
          text: {
            en: 'One hour lasts longer as three times twenty minutes. A little forgetting in between is no loss: the effort of remembering is what makes it stay [2]. Plan the second time for the day after tomorrow, and the third for next week.',
            fr: 'Une heure laisse plus de traces en trois fois vingt minutes. Un peu d’oubli entre deux n’est pas une perte : c’est l’effort de se souvenir qui fixe [2]. Prévoyez la deuxième fois après-demain et la troisième la semaine prochaine.',
            de: 'Eine Stunde hält länger vor, wenn Sie dreimal zwanzig Minuten daraus machen. Etwas Vergessen dazwischen schadet nicht: Die Mühe des Erinnerns sorgt dafür, dass es bleibt [2]. Planen Sie das zweite Mal für übermorgen und das dritte für nächste Woche.',
            it: 'Un’ora dura di più se diventa tre volte venti minuti. Dimenticare un po’ nel frattempo non è una perdita: è lo sforzo di ricordare che fissa [2]. Prevedi la seconda volta per dopodomani e la terza per la settimana prossima.',
            es: 'Una hora rinde más en tres ratos de veinte minutos. Olvidar un poco entre medias no es una pérdida: lo que fija es el esfuerzo de recordar [2]. Reserva la segunda vez para pasado mañana y la tercera para la semana que viene.',
            pt: 'Uma hora rende mais em três vezes vinte minutos. Esquecer um pouco pelo meio não é uma perda: é o esforço de lembrar que fixa [2]. Marque a segunda vez para depois de amanhã e a terceira para a próxima semana.',
          },
        },
        {
          title: {
            en: 'Begin with solved examples',
            fr: 'Commencer par des exemples résolus',
            de: 'Mit gelösten Beispielen beginnen',
            it: 'Cominciare da esempi svolti',
            es: 'Empezar con ejemplos resueltos',
            pt: 'Começar com exemplos resolvidos',
          },
          text: {
            en: 'Whoever is new to a subject learns more from following a solved example than from solving one alone. Later it is the other way round [3]. Once an example bores you, try the next one by yourself.',
            fr: 'Qui découvre un sujet apprend plus en suivant un exemple résolu qu’en cherchant seul. Plus tard, c’est l’inverse [3]. Quand un exemple vous ennuie, essayez le suivant sans aide.',
            de: 'Wer neu in einem Thema ist, lernt mehr, wenn er einem gelösten Beispiel folgt, als wenn er allein eines löst. Später ist es umgekehrt [3]. Sobald ein Beispiel Sie langweilt, lösen Sie das nächste selbst.',
            it: 'Chi è nuovo a un argomento impara di più seguendo un esempio svolto che risolvendone uno da solo. Più avanti è il contrario [3]. Quando un esempio ti annoia, prova il prossimo da solo.',
            es: 'Quien es nuevo en un tema aprende más siguiendo un ejemplo resuelto que resolviendo uno a solas. Más adelante ocurre lo contrario [3]. Cuando un ejemplo te aburra, intenta el siguiente por tu cuenta.',
            pt: 'Quem é novo num tema aprende mais a seguir um exemplo resolvido do que a resolver um sozinho. Mais tarde é ao contrário [3]. Quando um exemplo o aborrecer, tente resolver o seguinte sem ajuda.',
          },
        },
      ],
    },
    {
      does: 'say',
      words: {
        en: `Three things help you remember what you learn: **ask yourself** instead of reading again, **spread the time** over several days, and **begin with solved examples**. The report says more about each, with its source.

One of the four pages that I found didn’t answer. Agents on this computer read a small collection of pages that comes with Dovrane, not the web.`,
        fr: `Trois choses aident à retenir ce que l’on apprend : **s’interroger** plutôt que relire, **répartir le temps** sur plusieurs jours et **commencer par des exemples résolus**. Le rapport en dit plus sur chacune, avec sa source.

Une des quatre pages trouvées n’a pas répondu. Les agents de cet ordinateur lisent un petit recueil de pages fourni avec Dovrane, et non le web.`,
        de: `Drei Dinge helfen, Gelerntes zu behalten: **sich abfragen** statt noch einmal lesen, **die Zeit** auf mehrere Tage **verteilen** und **mit gelösten Beispielen beginnen**. Der Bericht sagt zu jedem mehr, mit seiner Quelle.

Eine der vier gefundenen Seiten hat nicht geantwortet. Agenten auf diesem Computer lesen eine kleine Sammlung von Seiten, die zu Dovrane gehört, nicht das Web.`,
        it: `Tre cose aiutano a ricordare quello che si impara: **interrogarsi** invece di rileggere, **distribuire il tempo** su più giorni e **cominciare da esempi svolti**. Il rapporto dice di più su ciascuna, con la sua fonte.

Una delle quattro pagine trovate non ha risposto. Gli agenti su questo computer leggono una piccola raccolta di pagine inclusa in Dovrane, non il web.`,
        es: `Tres cosas ayudan a recordar lo que se aprende: **preguntarse** en vez de releer, **repartir el tiempo** en varios días y **empezar con ejemplos resueltos**. El informe dice más sobre cada una, con su fuente.

Una de las cuatro páginas encontradas no respondió. Los agentes de este ordenador leen una pequeña colección de páginas incluida en Dovrane, no la web.`,
        pt: `Três coisas ajudam a reter o que se aprende: **fazer perguntas a si próprio** em vez de reler, **repartir o tempo** por vários dias e **começar com exemplos resolvidos**. O relatório diz mais sobre cada uma, com a sua fonte.

Uma das quatro páginas encontradas não respondeu. Os agentes neste computador leem uma pequena coleção de páginas que vem com o Dovrane, não a web.`,
      },
    },
  ],
};
