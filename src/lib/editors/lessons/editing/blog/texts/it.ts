import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonBlog: {
    title: 'Pubblica sul blog',
    name: 'Titolo',
    address: 'Indirizzo',
    addressHint: 'Dai lo stesso indirizzo alle traduzioni di un articolo.',
    language: 'Lingua',
    summary: 'Riassunto',
    summaryHint: 'Per i motori di ricerca',
    tags: 'Parole chiave',
    tagsHint: 'Separate da virgole',
    picture: 'Immagine sopra il testo',
    pictureNumber: 'Immagine {{number}}',
    publish: 'Pubblica',
    published: 'Pubblicato',
    everybody: 'Tutti possono leggere l’articolo a questo indirizzo.',
    copy: 'Copia l’indirizzo',
    copied: 'Indirizzo copiato',
    read: 'Leggi l’articolo',
    left: 'Il blog non può mostrare: {{blocks}}.',
    isPublished: 'Già pubblicato in questa lingua',
    takeDown: 'Togli dal blog',
    nothing:
      'Non c’è nulla da pubblicare: la lezione non ha titoli, paragrafi, immagini, citazioni, elenchi, riquadri o codice.',
    notConverted: 'Un blocco ha un formato inatteso.',
    onlyAdmins: 'Solo chi amministra il blog può pubblicare.',
    taken: 'Un altro articolo ha già questo indirizzo.',
  },
});
