import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/inText.ts';

export default translationOf<typeof french>()({
  canvas: {
    inText: {
      badLink: 'Questo indirizzo non porta da nessuna parte.',
      openLink: 'Apri il link',
      ownColour: 'Colore di tutto il testo',
      fold: 'Comprimi',
      unfold: 'Espandi',
      mixed: 'Misto',
      commands: {
        h1: 'Titolo 1',
        h2: 'Titolo 2',
        h3: 'Titolo 3',
        bullet: 'Elenco puntato',
        numbered: 'Elenco numerato',
        divider: 'Separatore',
        code: 'Codice nel testo',
        link: 'Link',
        wordcount: 'Conteggio parole',
        outline: 'Struttura del documento',
        exportMd: 'Esporta in Markdown',
      },
    },
  },
});
