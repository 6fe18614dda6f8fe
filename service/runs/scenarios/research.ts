import type { Scenario, Step } from '../../area/scenario.ts';
import { researchSkill } from '../skills/research.ts';

export const SEARCH = '{{run}}-sources';
export const TESTING = 'https://memory-lab.example/testing-yourself';
export const SPREADING = 'https://study-notes.example/spread-it-out';
export const EXAMPLES = 'https://classroom.example/worked-examples';

export const weighSources: Step = {
  does: 'think',
  words: {
    en: 'A report needs sources that anybody can check. I look for some, read them, and write down only what they say.',
    fr: 'Un rapport demande des sources que chacun peut vérifier. J’en cherche, je les lis et je n’écris que ce qu’elles disent.',
    de: 'Ein Bericht braucht Quellen, die alle nachprüfen können. Ich suche welche, lese sie und schreibe nur auf, was dort steht.',
    it: 'Un rapporto ha bisogno di fonti che chiunque possa verificare. Ne cerco alcune, le leggo e scrivo solo quello che dicono.',
    es: 'Un informe necesita fuentes que cualquiera pueda comprobar. Busco algunas, las leo y escribo solo lo que dicen.',
    pt: 'Um relatório precisa de fontes que todos possam verificar. Procuro algumas, leio-as e escrevo só o que dizem.',
  },
};

export const readSources: Step = {
  does: 'use',
  tool: 'web_fetch',
  with: {
    searchId: SEARCH,
    urls: [TESTING, SPREADING, EXAMPLES, 'https://old-archive.example/mixing-subjects'],
  },
  words: {
    en: 'Reads what it found',
    fr: 'Lit ce qu’il a trouvé',
    de: 'Liest, was er gefunden hat',
    it: 'Legge quello che ha trovato',
    es: 'Lee lo que ha encontrado',
    pt: 'Lê o que encontrou',
  },
};

/** Looks for sources and writes a report that cites them. */
export const research: Scenario = {
  name: 'research',
  title: 'Researches, and writes a report with sources',
  skill: researchSkill,
  suits: ({ plain }) =>
    /(?<!\p{L})(research|sources|report|recherche[sz]?|rapport|recherchier\p{L}*|quellen|bericht|ricerca|fonti|relazione|investiga\p{L}*|fuentes|informe|pesquis\p{L}*|fontes|relatorio)(?!\p{L})/u.test(
      plain,
    ),
  steps: [
    weighSources,
    {
      does: 'use',
      tool: 'web_search',
      with: {
        searchId: SEARCH,
        query: {
          en: 'how to learn about {{subject}}',
          fr: 'comment apprendre : {{subject}}',
          de: 'wie man lernt: {{subject}}',
          it: 'come imparare: {{subject}}',
          es: 'cómo aprender: {{subject}}',
          pt: 'como aprender: {{subject}}',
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
        en: 'report-{{file}}.md',
        fr: 'rapport-{{file}}.md',
        de: 'bericht-{{file}}.md',
        it: 'rapporto-{{file}}.md',
        es: 'informe-{{file}}.md',
        pt: 'relatorio-{{file}}.md',
      },
      title: {
        en: '{{title}}: a way in, with sources',
        fr: '{{title}} : une entrée en matière, avec sources',
        de: '{{title}}: ein Einstieg mit Quellen',
        it: '{{title}}: un’introduzione con fonti',
        es: '{{title}}: una entrada con fuentes',
        pt: '{{title}}: uma introdução com fontes',
      },
      sources: [TESTING, SPREADING, EXAMPLES],
      sections: [
        {
          title: {
            en: 'Begin with a solved example',
            fr: 'Commencez par un exemple résolu',
            de: 'Mit einem gelösten Beispiel beginnen',
            it: 'Comincia da un esempio svolto',
            es: 'Empieza por un ejemplo resuelto',
            pt: 'Comece por um exemplo resolvido',
          },
          text: {
            en: 'Take one case of “{{subject}}” that somebody has already worked out, and follow it step by step. Beginners learn more that way than by trying on their own [3]. Once it bores you, it has done its work: then choose a case of your own.',
            fr: 'Prenez un cas lié à « {{subject}} » que quelqu’un a déjà traité et suivez-le pas à pas. Au début, on apprend mieux ainsi qu’en cherchant seul [3]. Quand il vous ennuie, il a rempli son rôle : choisissez alors un cas à vous.',
            de: 'Nehmen Sie einen Fall zu «{{subject}}», den jemand schon gelöst hat, und folgen Sie ihm Schritt für Schritt. Am Anfang lernt man so mehr als allein [3]. Sobald er Sie langweilt, hat er seinen Dienst getan: Wählen Sie dann einen eigenen Fall.',
            it: 'Prendi un caso su «{{subject}}» che qualcuno ha già risolto e seguilo passo per passo. All’inizio si impara di più così che provando da soli [3]. Quando ti annoia, ha fatto il suo lavoro: scegli allora un caso tuo.',
            es: 'Toma un caso sobre «{{subject}}» que alguien ya haya resuelto y síguelo paso a paso. Al principio se aprende más así que intentándolo a solas [3]. Cuando te aburra, habrá cumplido su función: elige entonces un caso tuyo.',
            pt: 'Escolha um caso sobre «{{subject}}» que alguém já resolveu e siga-o passo a passo. No início aprende-se mais assim do que a tentar sozinho [3]. Quando o aborrecer, já cumpriu a sua função: escolha então um caso seu.',
          },
        },
        {
          title: {
            en: 'Ask yourself, without the book',
            fr: 'Interrogez-vous, livre fermé',
            de: 'Sich abfragen, ohne Buch',
            it: 'Interrogati, a libro chiuso',
            es: 'Pregúntate, con el libro cerrado',
            pt: 'Faça perguntas a si mesmo, de livro fechado',
          },
          text: {
            en: 'Close everything and write down what you remember. That strengthens it more than a second reading, even if it feels less certain [1]. What is missing on the sheet is what you read next.',
            fr: 'Fermez tout et notez ce dont vous vous souvenez. Cela consolide plus qu’une deuxième lecture, même si l’on se sent moins sûr [1]. Ce qui manque sur la feuille est votre prochaine lecture.',
            de: 'Schliessen Sie alles und schreiben Sie auf, was Sie noch wissen. Das festigt mehr als ein zweites Lesen, auch wenn es sich unsicherer anfühlt [1]. Was auf dem Blatt fehlt, lesen Sie als Nächstes.',
            it: 'Chiudi tutto e scrivi quello che ricordi. Rafforza più di una seconda lettura, anche se ci si sente meno sicuri [1]. Quello che manca sul foglio è la prossima cosa da leggere.',
            es: 'Cierra todo y escribe lo que recuerdes. Eso refuerza más que una segunda lectura, aunque uno se sienta menos seguro [1]. Lo que falte en la hoja es lo siguiente que leerás.',
            pt: 'Feche tudo e escreva o que lhe ficou. Isso reforça mais do que uma segunda leitura, mesmo que pareça menos seguro [1]. O que faltar na folha é a leitura seguinte.',
          },
        },
        {
          title: {
            en: 'Come back on three days',
            fr: 'Revenez-y trois jours différents',
            de: 'An drei Tagen wiederkommen',
            it: 'Torna in tre giorni diversi',
            es: 'Vuelve en tres días distintos',
            pt: 'Volte em três dias diferentes',
          },
          text: {
            en: 'Plan twenty minutes today, the day after tomorrow and in a week. The same time lasts longer when it is spread out, and a little forgetting in between helps [2].',
            fr: 'Prévoyez vingt minutes aujourd’hui, après-demain et dans une semaine. Le même temps porte plus loin s’il est réparti, et un peu d’oubli entre deux aide [2].',
            de: 'Planen Sie zwanzig Minuten heute, übermorgen und in einer Woche. Dieselbe Zeit hält verteilt länger vor, und etwas Vergessen dazwischen hilft [2].',
            it: 'Prevedi venti minuti oggi, dopodomani e fra una settimana. Lo stesso tempo rende di più se è distribuito, e dimenticare un po’ nel frattempo aiuta [2].',
            es: 'Reserva veinte minutos hoy, pasado mañana y dentro de una semana. El mismo tiempo rinde más repartido, y olvidar un poco entre medias ayuda [2].',
            pt: 'Reserve vinte minutos hoje, depois de amanhã e dentro de uma semana. O mesmo tempo rende mais repartido, e esquecer um pouco pelo meio ajuda [2].',
          },
        },
      ],
    },
    {
      does: 'say',
      words: {
        en: `The report is done: three short sections on how to get into **{{subject}}**, each with its source.

Agents on this computer don’t reach the web. They read a small collection of pages about learning that comes with Dovrane, so facts about the subject itself are still yours to look up.`,
        fr: `Le rapport est prêt : trois sections courtes pour aborder **{{subject}}**, chacune avec sa source.

Les agents de cet ordinateur n’accèdent pas au web. Ils lisent un petit recueil de pages sur l’apprentissage fourni avec Dovrane ; les faits sur le sujet lui-même restent donc à chercher.`,
        de: `Der Bericht ist fertig: drei kurze Abschnitte für den Einstieg in **{{subject}}**, jeder mit seiner Quelle.

Agenten auf diesem Computer erreichen das Web nicht. Sie lesen eine kleine Sammlung von Seiten über das Lernen, die zu Dovrane gehört; Tatsachen zum Thema selbst müssen Sie also noch nachschlagen.`,
        it: `Il rapporto è pronto: tre brevi sezioni per avvicinarsi a **{{subject}}**, ciascuna con la sua fonte.

Gli agenti su questo computer non raggiungono il web. Leggono una piccola raccolta di pagine sull’apprendimento inclusa in Dovrane; i fatti sull’argomento stesso restano quindi da cercare.`,
        es: `El informe está listo: tres secciones breves para entrar en **{{subject}}**, cada una con su fuente.

Los agentes de este ordenador no llegan a la web. Leen una pequeña colección de páginas sobre el aprendizaje incluida en Dovrane; los datos sobre el tema en sí quedan por buscar.`,
        pt: `O relatório está pronto: três secções curtas para entrar em **{{subject}}**, cada uma com a sua fonte.

Os agentes neste computador não chegam à web. Leem uma pequena coleção de páginas sobre aprendizagem que vem com o Dovrane; os factos sobre o próprio tema ficam por procurar.`,
      },
    },
  ],
};
