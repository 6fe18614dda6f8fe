import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  library: {
    microsoft: 'Microsoft 365',
    oneDrive: 'OneDrive',
    m365Sites: 'SharePoint-Websites',
    m365AllSites: 'Alle Websites',
  },
  artifacts: {
    microsoft: {
      title: 'Microsoft-Dateien',
      throttled: 'Microsoft erhält zu viele Anfragen. Versuchen Sie es gleich noch einmal.',
      forbidden: 'Microsoft gibt Ihnen keinen Zugriff auf diese Dateien.',
      reauthorizeDenied: 'Der Zugriff auf Ihre Microsoft-Dateien wurde nicht erneuert.',
      unavailable: 'Microsoft antwortet nicht. Versuchen Sie es gleich noch einmal.',
      organizationForbids:
        'Ihre Organisation erlaubt Dovrane nicht, diese Dateien zu lesen. Ihre Administration kann das ändern.',
      organizationTenant:
        'Ihre Organisation lässt nur ihre eigenen Microsoft-Konten zu. Verbinden Sie das Konto, das Sie von ihr haben.',
    },
  },
  connectors: {
    microsoft: {
      notConnected: 'Verbinden Sie Ihr Microsoft-Konto, um diese Dateien zu sehen.',
      connect: 'Ein Microsoft-Konto verbinden',
      reconnectRequired: 'Verbinden Sie Ihr Microsoft-Konto erneut, um Ihre Dateien zu sehen.',
      reconnect: 'Erneut verbinden',
      notEnabled: 'Microsoft-Dateien stehen hier nicht zur Verfügung.',
    },
  },
});
