import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/details.ts';

export default translationOf<typeof french>()({
  library: {
    details: 'Dettagli',
    close: 'Chiudi i dettagli',
    actsOn: 'Azioni per «{{name}}»',
    root: 'I miei file',
    agent: 'Agente',
    publicLink: 'chiunque abbia il link',
    versionN: 'Versione {{n}}',
    activityShared: 'Condiviso con {{who}}: {{right}}',
    activityShareChanged: 'Condivisione con {{who}} modificata: {{right}}',
    activityRevoked: 'Non più condiviso con {{who}}',
    activityRenamed: '«{{from}}» ora si chiama «{{to}}»',
    activityMoved: 'Spostato da «{{from}}» a «{{to}}»',
    people: 'Chi ha accesso',
    owner: 'Proprietario',
    usedIn: 'Conversazioni',
    madeThere: 'Creato qui',
    broughtThere: 'Portato qui',
    activity: 'Cronologia',
    about: 'Informazioni',
    place: 'Posizione',
    size: 'Dimensione',
    modified: 'Modificato',
    created: 'Creato',
    detailsFailed:
      'Non è stato possibile caricare i dettagli. Forse il file è stato eliminato o non è più condiviso con te.',
  },
});
