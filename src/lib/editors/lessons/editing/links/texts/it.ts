import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonLinks: {
    collabLink: 'Link per scrivere insieme',
    collabLinkHint: 'Per le persone con cui la lezione è condivisa. Gli altri non la trovano.',
    invite: 'Condividi con qualcuno…',
    publicShareLinks: 'Link pubblici',
    linkPermission: 'Che cosa permette il link',
    may: { viewer: 'Leggere', commenter: 'Commentare', editor: 'Modificare' },
    given: {
      viewer: 'Lettura',
      commenter: 'Commenti',
      editor: 'Modifica',
      suggester: 'Suggerimenti',
    },
    create: 'Crea un link',
    creating: 'Creazione…',
    sharesLoadFailed: 'Non è stato possibile caricare i link.',
    publicLink: 'Link pubblico',
    copy: 'Copia',
    copied: 'Copiato',
    revoke: 'Disattiva il link',
  },
});
