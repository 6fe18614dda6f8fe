import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/consequences.ts';

export default translationOf<typeof french>()({
  interrupt: {
    risk: {
      several: '{{n}} {{n:Datei|Dateien}} löschen oder überschreiben',
      overwrite: '«{{name}}» überschreiben',
      change: '«{{name}}» ändern',
      kept: 'Eine gelöschte Datei lässt sich 30 Tage lang zurückholen.',
      lost: 'Von dem, was jetzt darin steht, bleibt kaum etwas.',
      owner: 'Gehört: {{owner}}.',
      everybody: 'Alle hier haben darauf Zugriff.',
      holds: 'Ihre Zustimmung gilt für die ganze Unterhaltung.',
      others:
        'Der Agent hat Dateien oder Seiten gelesen, und der Auftrag dazu kann dort gestanden haben. Stimmen Sie nur zu, wenn Sie es selbst wollen.',
    },
    consequence: {
      title: {
        create_folder: 'Ordner «{{name}}» erstellen',
        rename: '«{{name}}» umbenennen',
        move: '«{{name}}» verschieben',
        copy: '«{{name}}» kopieren',
        delete: '«{{name}}» löschen',
        deleteFolder: 'Ordner «{{name}}» löschen',
        deleteCalendar: 'Kalender «{{name}}» löschen',
        deleteEvent: 'Termin «{{name}}» löschen',
        invite: '«{{name}}» teilen',
        create_link: 'Link zu «{{name}}» erstellen',
        change_role: 'Zugriff auf «{{name}}» ändern: {{who}}',
        remove_access: 'Zugriff auf «{{name}}» entziehen: {{who}}',
      },
      untitled: 'ohne Titel',
      who: {
        guest: 'eine externe Person',
        person: 'eine Person der Organisation',
        link: {
          anonymous: 'alle, die den Link haben',
          organization: 'der interne Link der Organisation',
          users: 'der Link für bestimmte Personen',
        },
      },
      place: {
        drive: 'Speicherort: {{place}}.',
        calendar: 'Er steht im Kalender «{{name}}».',
        dovrane: 'Es ist ein Kalender von Dovrane.',
        outlook: 'Es ist ein Kalender von Outlook.',
      },
      holdsEventsNone: 'Er enthält keine Termine.',
      holdsEvents: 'Er enthält {{n}} {{n:Termin|Termine}}.',
      holdsSize: 'Grösse: {{size}}.',
      holdsEmpty: 'Der Ordner ist leer.',
      holdsItemsOne: 'Der Ordner enthält ein Element ({{size}}).',
      holdsItems: 'Der Ordner enthält {{count}} Elemente ({{size}}).',
      holdsAllDay: '{{date}}, ganztägig',
      newFolder: 'Ein neuer, leerer Ordner entsteht. Sonst ändert sich nichts.',
      renamed: 'Der neue Name ist «{{name}}».',
      moved: 'Verschoben wird hierhin: {{place}}.',
      copied:
        'Eine Kopie mit dem Namen «{{name}}» wird hier gespeichert: {{place}}. Das Original bleibt, wie es ist.',
      recycleBin:
        'Das Gelöschte kommt in den Papierkorb von Microsoft 365 und lässt sich von dort wiederherstellen.',
      sharedLoses: 'Wer bisher Zugriff darauf hatte, verliert ihn.',
      willRead: 'Lesen können danach: {{who}}.',
      willWrite: 'Lesen und ändern können danach: {{who}}.',
      invitationSent: 'Eine Einladung geht per E-Mail hinaus.',
      invitationNotSent: 'Es wird keine Einladung verschickt.',
      message: 'Mit dieser Nachricht: «{{message}}»',
      roleToWrite: 'Aus «nur lesen» wird «lesen und ändern».',
      roleToRead: 'Aus «lesen und ändern» wird «nur lesen».',
      roleSetWrite: 'Der Zugriff erlaubt lesen und ändern.',
      roleSetRead: 'Der Zugriff erlaubt nur lesen.',
      linkLoses: 'Der Link funktioniert für niemanden mehr, der ihn bekommen hat.',
      personLoses: 'Diese Person hat keinen Zugriff mehr auf «{{name}}».',
      link: {
        anonymous: {
          view: 'Wer den Link bekommt, kann den Inhalt ohne Anmeldung lesen.',
          edit: 'Wer den Link bekommt, kann den Inhalt ohne Anmeldung lesen und ändern.',
        },
        organization: {
          view: 'Wer zur Organisation gehört und den Link hat, kann den Inhalt lesen.',
          edit: 'Wer zur Organisation gehört und den Link hat, kann den Inhalt lesen und ändern.',
        },
        users: {
          view: 'Der Link lässt nur Personen lesen, die schon Zugriff haben.',
          edit: 'Der Link lässt nur Personen ändern, die schon Zugriff haben.',
        },
      },
      emphasis: {
        outside_organization: 'Jemand ausserhalb der Organisation bekommt Zugriff',
        anyone_with_link: 'Der Link funktioniert für alle',
      },
      calendarDeleted: 'Der Kalender verschwindet, Termine gehen keine verloren.',
      calendarDeletedWithEvents:
        'Der Kalender verschwindet und mit ihm {{n}} {{n:Termin|Termine}}.',
      eventsKept: '{{n}} {{n:Termin bleibt|Termine bleiben}} in Ihrer Agenda.',
      calendarOutlookToo: 'Er verschwindet auch aus Outlook.',
      eventDeleted: 'Der Termin verschwindet aus Ihrer Agenda.',
      eventDeletedOutlookToo: 'Der Termin verschwindet aus Ihrer Agenda und aus Outlook.',
      nobodyTold: 'Niemand wird benachrichtigt.',
      guestsTold:
        '{{n}} {{n:eingeladene Person wird|eingeladene Personen werden}} über die Absage benachrichtigt.',
      cannotUndo: 'Das lässt sich nicht rückgängig machen.',
    },
    m365: {
      card: 'Datei in Microsoft 365',
      unreadable:
        'Der Agent konnte nicht lesen, was er in Microsoft 365 ändern will. Was sich ändert, ist deshalb nicht bekannt: {{reason}}',
      file: 'Datei',
      size: 'Grösse',
      destination: 'Ziel',
      location: 'Speicherort',
      site: 'Website',
      change: 'Änderung',
      readers:
        '{{n}} {{n:weitere Person hat|weitere Personen haben}} Zugriff auf diesen Ordner und {{n:sieht|sehen}} die Datei.',
      ownDrive: 'Ihr OneDrive',
      launcherDrive: 'OneDrive der Person, die den Agenten gestartet hat',
      sentenceUpload: 'Eine neue Datei wird hier gespeichert: {{place}}.',
      sentenceUpdate: 'Die Datei wird hier durch die neue Fassung ersetzt: {{place}}.',
    },
  },
});
