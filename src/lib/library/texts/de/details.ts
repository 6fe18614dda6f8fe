import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/details.ts';

export default translationOf<typeof french>()({
  library: {
    details: 'Details',
    close: 'Details schliessen',
    actsOn: 'Aktionen für «{{name}}»',
    root: 'Meine Dateien',
    agent: 'Agent',
    publicLink: 'alle mit dem Link',
    versionN: 'Version {{n}}',
    activityShared: 'Geteilt mit {{who}}: {{right}}',
    activityShareChanged: 'Freigabe für {{who}} geändert: {{right}}',
    activityRevoked: 'Nicht mehr geteilt mit {{who}}',
    activityRenamed: '«{{from}}» heisst jetzt «{{to}}»',
    activityMoved: 'Von «{{from}}» nach «{{to}}» verschoben',
    people: 'Wer Zugriff hat',
    owner: 'Eigentümer',
    usedIn: 'Unterhaltungen',
    madeThere: 'Hier entstanden',
    broughtThere: 'Hierher mitgebracht',
    activity: 'Verlauf',
    about: 'Angaben',
    place: 'Ort',
    size: 'Grösse',
    modified: 'Geändert',
    created: 'Erstellt',
    detailsFailed:
      'Die Details konnten nicht geladen werden. Vielleicht wurde die Datei gelöscht oder wird nicht mehr mit Ihnen geteilt.',
  },
});
