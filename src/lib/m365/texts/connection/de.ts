import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about: 'Dateien von OneDrive und SharePoint neben Ihren eigenen',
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
        'Dovrane liest seine Dateien nicht mehr, und Links in Ihren Dateien öffnen sich hier nicht mehr. Bei Microsoft ändert sich nichts, und Kopien bleiben.',
      result: {
        connected: 'Ihr Microsoft-Konto ist verbunden.',
        scope_declined:
          'Das Konto ist verbunden, aber ohne Zugriff auf seine Dateien. Verbinden Sie es erneut und erlauben Sie alles, was gefragt wird.',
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
    },
  },
});
