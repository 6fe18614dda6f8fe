import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/inText.ts';

export default translationOf<typeof french>()({
  canvas: {
    inText: {
      badLink: 'Diese Adresse führt nirgendwohin.',
      openLink: 'Link öffnen',
      ownColour: 'Farbe des ganzen Textes',
      fold: 'Einklappen',
      unfold: 'Ausklappen',
      mixed: 'Gemischt',
      commands: {
        h1: 'Titel 1',
        h2: 'Titel 2',
        h3: 'Titel 3',
        bullet: 'Aufzählung',
        numbered: 'Nummerierte Liste',
        divider: 'Trennlinie',
        code: 'Code im Text',
        link: 'Link',
        wordcount: 'Wörter zählen',
        outline: 'Gliederung',
        exportMd: 'Als Markdown exportieren',
      },
    },
  },
});
