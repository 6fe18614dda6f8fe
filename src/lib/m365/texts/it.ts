import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  library: {
    microsoft: 'Microsoft 365',
    oneDrive: 'OneDrive',
    m365Sites: 'Siti SharePoint',
    m365AllSites: 'Tutti i siti',
  },
  artifacts: {
    microsoft: {
      title: 'File di Microsoft',
      throttled: 'Microsoft riceve troppe richieste. Riprova tra poco.',
      forbidden: 'Microsoft non ti dà accesso a questi file.',
      reauthorizeDenied: 'L’accesso ai tuoi file di Microsoft non è stato rinnovato.',
      unavailable: 'Microsoft non risponde. Riprova tra poco.',
      organizationForbids:
        'La tua organizzazione non permette a Dovrane di leggere questi file. Chi la amministra può cambiarlo.',
      organizationTenant:
        'La tua organizzazione ammette solo i propri account Microsoft. Collega quello che ti ha dato.',
    },
  },
  connectors: {
    microsoft: {
      notConnected: 'Collega il tuo account Microsoft per vedere questi file.',
      connect: 'Collega un account Microsoft',
      reconnectRequired: 'Ricollega il tuo account Microsoft per vedere i tuoi file.',
      reconnect: 'Ricollega',
      notEnabled: 'I file di Microsoft non sono disponibili qui.',
    },
  },
});
