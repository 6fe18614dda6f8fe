import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about:
        'Dateien von OneDrive und SharePoint neben Ihren eigenen, und Ihre E-Mails von Outlook',
      state: {
        connected: 'Verbunden',
        reconnect: 'Zugriff beendet',
        none: 'Nicht verbunden',
      },
      unread: 'Zurzeit ist nicht bekannt, welche Konten verbunden sind.',
      openFiles: 'Dateien ansehen',
      withdraw: 'Trennen',
      withdrawTitle: 'Das Microsoft-Konto trennen?',
      withdrawCancel: 'Behalten',
      withdrawBody:
        'Dovrane liest seine Dateien und E-Mails nicht mehr, und Links in Ihren Dateien öffnen sich hier nicht mehr. Bei Microsoft ändert sich nichts, und Kopien bleiben.',
      result: {
        connected: 'Ihr Microsoft-Konto ist verbunden.',
        scope_declined:
          'Nicht alles, was gefragt war, wurde erlaubt; darum hat sich nichts geändert. Versuchen Sie es erneut und erlauben Sie alles.',
        other_account: 'Das war ein anderes Konto als das verbundene. Trennen Sie zuerst dieses.',
        consent_denied:
          'Nichts wurde verbunden: Der Zugriff wurde abgelehnt. Sie können es jederzeit erneut versuchen.',
        session_ended: 'Das Verbinden hat zu lange gedauert. Beginnen Sie von vorn.',
        provider_unavailable: 'Microsoft antwortet nicht. Versuchen Sie es später erneut.',
        connection_failed:
          'Das Konto konnte nicht verbunden werden. Versuchen Sie es gleich noch einmal.',
        resource_not_allowed_by_organization:
          'Ihre Organisation erlaubt diesen Zugriff nicht. Ihre Administration kann das ändern.',
        account_not_of_the_organization_tenant:
          'Dieses Konto gehört nicht zu Ihrer Organisation. Nehmen Sie das, das Sie von ihr haben.',
        resource_not_for_personal_accounts: 'Das geht nur mit einem Konto von Arbeit oder Schule.',
        withdrawn: 'Das Microsoft-Konto ist getrennt.',
        withdraw_cancelled: 'Das Microsoft-Konto bleibt verbunden.',
        withdraw_failed:
          'Das Konto konnte nicht getrennt werden. Versuchen Sie es gleich noch einmal.',
      },
      mailbox: {
        label: 'Outlook-Postfach',
        about: 'Seine E-Mails in Dovrane lesen und schreiben',
        waits: 'Sein Konto ist nicht mehr verbunden',
        add: 'Postfach hinzufügen',
        write: 'Erlauben, E-Mails zu verschieben und grosse zu senden',
        writeHint: 'Kann noch keine E-Mails verschieben und keine grossen senden',
        added: 'Hinzugefügt',
        none: 'Nicht hinzugefügt',
      },
      runs: {
        label: 'Ihre Agenten',
        about: 'Zugriff auf Dateien und E-Mails; sie fragen, bevor sie etwas ändern',
        allow: 'Erlauben',
        stop: 'Nicht mehr erlauben',
        yes: 'Erlaubt',
        files: 'Nur Dateien',
        no: 'Nicht erlaubt',
      },
      outlook: {
        added: 'Das Postfach Ihres Microsoft-Kontos ist verbunden.',
        unconfigured: 'Postfächer von Microsoft-Konten lassen sich hier nicht hinzufügen.',
        not_lent:
          'Das Postfach wurde nicht hinzugefügt: Lesen und Senden wurden nicht erlaubt. Versuchen Sie es erneut und erlauben Sie beides.',
        reconnect: 'Verbinden Sie das Microsoft-Konto erneut, bevor Sie sein Postfach hinzufügen.',
        expired: 'Das hat zu lange gedauert. Fügen Sie das Postfach erneut hinzu.',
        denied:
          'Das Postfach wurde nicht hinzugefügt: Der Zugriff wurde abgelehnt. Sie können es jederzeit erneut versuchen.',
        choose_organization:
          'Das Konto gehört zu mehreren Organisationen, und für das Postfach wurde keine gewählt.',
        failed:
          'Das Postfach konnte nicht hinzugefügt werden. Versuchen Sie es gleich noch einmal.',
      },
      grant: {
        granted: 'Ihre Agenten dürfen Ihr Microsoft-Konto ab jetzt benutzen.',
        unconfigured: 'Agenten können hier keine Microsoft-Konten benutzen.',
        expired: 'Sie wurden inzwischen abgemeldet. Erlauben Sie es erneut.',
        denied:
          'Ihre Agenten dürfen das Konto weiterhin nicht benutzen: Der Zugriff wurde abgelehnt.',
        other_account:
          'Das war ein anderes Konto als das verbundene. Ihre Agenten dürfen keines von beiden benutzen.',
        choose_organization:
          'Das Konto gehört zu mehreren Organisationen, und für Ihre Agenten wurde keine gewählt.',
        failed: 'Das konnte nicht gespeichert werden. Versuchen Sie es gleich noch einmal.',
      },
    },
  },
});
