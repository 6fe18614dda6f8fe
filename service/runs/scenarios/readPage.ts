import type { Scenario } from '../../area/scenario.ts';

/** Tries to open a page that the request names. */
export const readPage: Scenario = {
  name: 'readPage',
  title: 'Cannot open a web page',
  suits: ({ address }) => address !== undefined,
  steps: [
    {
      does: 'think',
      words: {
        en: 'The request names a web page, so I open that first.',
        fr: 'La demande cite une page web, je l’ouvre donc d’abord.',
        de: 'Die Anfrage nennt eine Webseite, also öffne ich zuerst diese.',
        it: 'La richiesta cita una pagina web, quindi prima apro quella.',
        es: 'La petición menciona una página web, así que primero la abro.',
        pt: 'O pedido refere uma página web, por isso abro-a primeiro.',
      },
    },
    {
      does: 'use',
      tool: 'web_fetch',
      with: { urls: ['{{address}}'] },
      words: {
        en: 'Opens {{address}}',
        fr: 'Ouvre {{address}}',
        de: 'Öffnet {{address}}',
        it: 'Apre {{address}}',
        es: 'Abre {{address}}',
        pt: 'Abre {{address}}',
      },
      failure: {
        fr: 'Les exemples écrits n’ouvrent pas de pages web, et aucun modèle de langage n’est connecté pour en lire le texte.',
        en: 'Written examples open no web pages, and no language model is connected that could read their text.',
        de: 'Geschriebene Beispiele öffnen keine Webseiten, und es ist kein Sprachmodell verbunden, das ihren Text lesen könnte.',
        it: 'Gli esempi già scritti non aprono pagine web, e non è collegato nessun modello linguistico che possa leggerne il testo.',
        es: 'Los ejemplos ya escritos no abren páginas web, y no hay ningún modelo de lenguaje conectado que pueda leer su texto.',
        pt: 'Os exemplos já escritos não abrem páginas web, e não há nenhum modelo de linguagem ligado que possa ler o seu texto.',
      },
    },
  ],
};
