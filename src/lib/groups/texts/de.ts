import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  groups: {
    title: 'Gruppen',
    subtitle: 'Menschen, die Sie zusammen unterrichten oder einladen.',
    name: 'Name der Gruppe',
    create: 'Gruppe anlegen',
    createHint: 'Ihre Mitglieder sehen ihren Namen und wie viele sie sind.',
    empty: 'Noch keine Gruppen',
    memberOne: '{{n}} Person',
    memberMany: '{{n}} Personen',
    youAreAdmin: 'Von Ihnen verwaltet',
    edit: 'Personen verwalten',
    rename: 'Umbenennen',
    remove: 'Gruppe löschen',
    removeTitle: '„{{name}}“ löschen?',
    removeBody: 'Die Personen behalten ihr Konto und was sie gelernt haben.',
    inUse: 'Eine Kampagne nutzt diese Gruppe. Beenden Sie diese zuerst.',
    leave: 'Verlassen',
    admin: 'Verwaltet die Gruppe',
    makeAdmin: 'Verwalten lassen',
    makeMember: 'Nicht mehr verwalten lassen',
    takeOut: 'Entfernen',
    lastAdmin: 'Eine Gruppe behält mindestens eine Person, die sie verwaltet.',
    add: 'Person hinzufügen',
    searching: 'Wird gesucht …',
    nobody: 'Niemand heisst hier „{{query}}“.',
    failed: 'Das hat nicht geklappt. Versuchen Sie es noch einmal.',
    shownOf: '{{shown}} von {{total}}',
    more: 'Mehr anzeigen',
  },
});
