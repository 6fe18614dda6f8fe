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
        en: 'Agents on this computer open no web pages. Paste the text of the page into your message instead.',
        fr: 'Les agents de cet ordinateur n’ouvrent pas de pages web. Collez plutôt le texte de la page dans votre message.',
        de: 'Agenten auf diesem Computer öffnen keine Webseiten. Fügen Sie stattdessen den Text der Seite in Ihre Nachricht ein.',
        it: 'Gli agenti su questo computer non aprono pagine web. Incolla invece il testo della pagina nel tuo messaggio.',
        es: 'Los agentes de este ordenador no abren páginas web. Pega en su lugar el texto de la página en tu mensaje.',
        pt: 'Os agentes neste computador não abrem páginas web. Em alternativa, o texto da página pode ser colado na mensagem.',
      },
    },
  ],
};
