import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonActs: {
    assistant: 'Assistente',
    links: 'Link',
    media: 'Immagine, film o suono',
    mediaKind: 'Genere',
    publish: 'Pubblica sul blog…',
    landing: 'L’agente sta scrivendo. Potrai continuare tra un attimo.',
    file: 'File',
    new: 'Nuova lezione…',
    open: 'Apri un file .dvf…',
    take: 'Porta con te',
    dvf: 'Per continuare altrove (.dvf)',
    look: 'Area di scrittura scura',
    steps: 'Una sezione alla volta',
    help: 'Scorciatoie da tastiera',
    preview: 'Anteprima',
    saved: 'File .dvf salvato',
    savedWithOne: 'File .dvf salvato, con un contenuto multimediale',
    savedWithMany: 'File .dvf salvato, con {{count}} contenuti multimediali',
    saveFailed: 'Non è stato possibile salvare il file .dvf',
    opened: 'File .dvf aperto. La lezione di prima resta tra le versioni.',
    openFailed: 'Questo file .dvf non si può aprire',
    missing: 'Manca un contenuto multimediale: {{path}}',
    empty: 'La lezione non ha sezioni.',
    gone: 'Al momento non si può modificare.',
    saveLeftUnsaved:
      '«{{title}}» non è ancora salvata. Le ultime parole restano su questo dispositivo e tornano quando apri la lezione.',
  },
});
