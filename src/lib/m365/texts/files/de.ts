import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      offerTitle: 'Ihre Microsoft-Dateien neben den eigenen',
      offerText:
        'Verbinden Sie Ihr Konto, um OneDrive und die Websites von SharePoint von hier aus zu durchsehen. Die Dateien bleiben, wo sie sind.',
    },
  },
  artifacts: {
    microsoft: {
      more: 'Mehr anzeigen',
      moreUnavailable:
        'Der Rest dieser Liste ist nicht verfügbar. Suchen Sie nach dem Namen, was fehlt.',
      restarted: 'Die Liste wurde von vorn gelesen.',
      truncated: 'Microsoft nennt nur die ersten Treffer. Ein weiteres Wort zeigt andere.',
      comesIn: 'Die Seite versucht es in {{n}} {{n:Sekunde|Sekunden}} von selbst erneut.',
      retry: 'Erneut versuchen',
      backToStart: 'Zurück zum Anfang der Liste',
      searchLabel: 'OneDrive durchsuchen',
      noneYet: 'Bisher nichts dieser Art, aber die Liste geht weiter.',
      shared: 'Geteilt',
      nameTaken: 'Dieser Name ist hier schon vergeben.',
      nameInvalid:
        'Microsoft nimmt diesen Namen nicht an. Lassen Sie {{marks}} und Leerzeichen am Anfang und am Ende weg.',
      renameWhy: {
        changed: 'Es wurde inzwischen geändert. Versuchen Sie es noch einmal.',
        locked: 'Jemand hat es geöffnet. Versuchen Sie es erneut, wenn es geschlossen ist.',
        retained: 'Ihre Organisation bewahrt es so auf, wie es ist.',
        forbidden: 'Sie dürfen es nicht ändern.',
      },
      deletion: {
        delete: 'Löschen',
        reading: 'Der Rest des Ordners wird gelesen…',
        says: {
          folder: 'Den Ordner «{{name}}» löschen?',
          file: '«{{name}}» löschen?',
          many: '{{n}} {{n:Element|Elemente}} löschen?',
          bin: 'Es kommt in den Papierkorb von OneDrive und lässt sich von dort wiederherstellen.',
          binMany:
            'Sie kommen in den Papierkorb von OneDrive und lassen sich von dort wiederherstellen.',
          binSite:
            'Es kommt in den Papierkorb der Website und lässt sich von dort wiederherstellen.',
          binSiteMany:
            'Sie kommen in den Papierkorb der Website und lassen sich von dort wiederherstellen.',
          sharedLoses: 'Die Personen, mit denen es geteilt ist, verlieren den Zugriff.',
          sharedLosesMany:
            'Die Personen, mit denen einige davon geteilt sind, verlieren den Zugriff.',
        },
        progress: '{{done}} von {{n}} erledigt',
        done: '{{n}} {{n:Element|Elemente}} gelöscht',
        bin: 'Papierkorb öffnen',
        kept: '{{n}} {{n:Element wurde|Elemente wurden}} nicht gelöscht:',
        why: {
          connection: 'verbinden Sie zuerst Ihr Microsoft-Konto erneut',
          organization: 'Ihre Organisation erlaubt es nicht',
          changed: 'inzwischen geändert; sehen Sie es an, bevor Sie es löschen',
          locked: 'jemand hat es geöffnet; versuchen Sie es erneut, wenn es geschlossen ist',
          retained: 'Ihre Organisation bewahrt es auf',
          forbidden: 'Sie dürfen es nicht löschen',
          throttled: 'Microsoft erhält zu viele Anfragen; versuchen Sie es in einer Minute erneut',
          unavailable: 'Microsoft antwortet nicht; versuchen Sie es später erneut',
          sign_in: 'melden Sie sich zuerst wieder bei Dovrane an',
          not_found: 'es ist nicht mehr da',
          unconfigured: 'Microsoft-Dateien stehen hier nicht zur Verfügung',
        },
      },
    },
  },
  interrupt: {
    confirm: {
      andOthers: 'und {{n}} {{n:weiteres|weitere}}',
    },
  },
  library: {
    chooseFolder: 'Den ganzen Ordner wählen',
    openInApp: 'In {{app}} öffnen',
    openFolderInApp: 'Diesen Ordner in {{app}} öffnen',
    attachTooMany: 'Eine Unterhaltung beginnt mit höchstens {{n}} Dateien.',
    short: {
      link: 'Verknüpfen',
      import: 'Hierher kopieren',
    },
    m365LinkToMine: 'Einen Link zu meinen Dateien hinzufügen',
    m365ImportCopy: 'Eine Kopie zu meinen Dateien hinzufügen',
    m365NoSite: 'Keine Website steht Ihnen offen',
    m365Site: 'SharePoint-Website',
    m365NoLibrary: 'Diese Website hat keine Dokumentbibliothek',
    m365Libraries: 'Dokumentbibliotheken',
    detailsUnread: 'Microsoft hat nicht geantwortet. Versuchen Sie es gleich noch einmal.',
    m365Versions: 'Versionen',
    m365LinkAnyone: 'Alle, die den Link haben',
    m365LinkOrganization: 'Die Organisation, mit dem Link',
    m365LinkUsers: 'Ausgewählte Personen, mit dem Link',
    m365LinkExisting: 'Wer schon Zugriff hatte, mit dem Link',
    m365LinkOther: 'Ein anderer Link',
    m365External: 'Externe Person',
    m365Everyone: 'Die ganze Organisation',
    m365Group: 'Eine Gruppe',
    m365OtherAccess: 'Anderer Zugriff',
    m365Inherited: 'über einen Ordner darüber',
  },
  libraryLink: {
    title: '«{{name}}» zu Ihren Dateien hinzufügen',
    titleUnread: 'Eine Microsoft-Datei hinzufügen',
    close: 'Schliessen',
    legend: 'Wie soll sie hinzukommen?',
    link: {
      label: 'Ein Link',
      note: 'Immer aktuell',
      text: 'Die Datei bleibt bei Microsoft und öffnet sich dort.',
      submit: 'Link hinzufügen',
    },
    copy: {
      label: 'Eine Kopie',
      text: 'Ein eigenes Dokument, das dem Original nicht mehr folgt.',
      unsupported: 'Diese Datei lässt sich nicht hierher kopieren.',
      submit: 'Kopieren',
    },
    rights: 'Wer sie bei Microsoft öffnen kann, ändert sich nicht.',
    cancel: 'Abbrechen',
    pending: {
      title: 'Die Kopie ist unterwegs.',
      text: 'Es dauert noch etwa {{seconds}} s. Die Seite schaut von selbst nach, ob sie da ist.',
      long: 'Es dauert länger als erwartet. Schauen Sie später nach, ob sie da ist.',
      retry: 'Jetzt nachsehen',
    },
    refusal: {
      not_found: 'Microsoft findet diese Datei nicht mehr.',
      forbidden: 'Sie haben keinen Zugriff mehr auf diese Datei. Fragen Sie, wem sie gehört.',
      not_a_file: 'Ein Ordner lässt sich nicht hinzufügen, nur die Dateien darin.',
      not_a_document_type:
        'Dateien dieser Art lassen sich nicht kopieren. Fügen Sie stattdessen einen Link hinzu.',
      reconnect: 'Verbinden Sie Ihr Microsoft-Konto erneut, um diese Datei zu erreichen.',
      not_connected:
        'Kein Microsoft-Konto ist verbunden. Verbinden Sie Ihres, um diese Datei zu erreichen.',
      reauthorize: 'Der Zugriff auf Ihre Microsoft-Dateien wurde nicht erneuert.',
      throttled: 'Microsoft erhält zu viele Anfragen. Versuchen Sie es in einer Minute erneut.',
      storage_quota_exceeded:
        'Für eine Kopie ist kein Platz mehr. Schaffen Sie welchen, oder fügen Sie einen Link hinzu.',
      organization_forbids_service:
        'Ihre Organisation erlaubt Dovrane nicht, diese Dateien zu lesen.',
      organization_tenant_only: 'Ihre Organisation lässt nur ihre eigenen Microsoft-Konten zu.',
      failed: 'Das hat nicht geklappt. Versuchen Sie es gleich noch einmal.',
    },
    looking: 'Microsoft wird gefragt…',
    there: 'Diese Datei liegt bei Microsoft. Sie öffnet sich dort, immer aktuell.',
  },
});
