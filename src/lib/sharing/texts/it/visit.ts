import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/visit.ts';

export default translationOf<typeof french>()({
  invite: {
    title: 'Invito',
    by: '{{who}} condivide questo con te',
    untitled: 'Senza titolo',
    openFolder: 'Apri la cartella',
    openArtifact: 'Apri',
    notFound: 'Questo invito non esiste, o non esiste più.',
    expired: 'Questo invito è scaduto. Chiedine uno nuovo.',
    emailMismatch:
      'Questo invito è per un’altra persona. Accedi con l’indirizzo che l’ha ricevuto.',
    emailUnverified: 'Prima devi confermare il tuo indirizzo e-mail.',
    failed: 'Non è stato possibile aprire l’invito. Riprova.',
    reopen: 'Non ha funzionato. Riapri l’invito dall’e-mail.',
    toShared: 'Vedi cosa è condiviso con te',
    opening: 'Apertura dell’invito…',
  },
  sharedLink: {
    goneTitle: 'Questo link non porta più a nulla',
    goneBody: 'È scaduto, oppure chi l’ha creato l’ha ritirato.',
    signInTitle: 'Accedi per aprire questo link',
    signInBody: 'È per chi ha un account.',
    passwordTitle: 'Questo link è protetto',
    password: 'Password',
    wrong: 'Non è la password giusta.',
    waits: 'Troppi tentativi. Puoi riprovare tra {{minutes}} min.',
    empty: 'Qui non c’è ancora nulla.',
    noPreview: 'Questo file non può essere mostrato qui.',
    toApp: 'Apri in Dovrane',
  },
});
