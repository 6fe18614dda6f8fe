import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  library: {
    microsoft: 'Microsoft 365',
    oneDrive: 'OneDrive',
    m365Sites: 'Sites do SharePoint',
    m365AllSites: 'Todos os sites',
  },
  artifacts: {
    microsoft: {
      title: 'Ficheiros da Microsoft',
      throttled: 'A Microsoft está a receber demasiados pedidos. Tente novamente daqui a pouco.',
      forbidden: 'A Microsoft não lhe dá acesso a estes ficheiros.',
      reauthorizeDenied: 'O acesso aos seus ficheiros da Microsoft não foi renovado.',
      unavailable: 'A Microsoft não responde. Tente novamente daqui a pouco.',
      organizationForbids:
        'A sua organização não permite que o Dovrane leia estes ficheiros. Quem a administra pode alterar isso.',
      organizationTenant:
        'A sua organização só admite as suas próprias contas Microsoft. Ligue a que ela lhe deu.',
    },
  },
  connectors: {
    microsoft: {
      notConnected: 'Ligue a sua conta Microsoft para ver estes ficheiros.',
      connect: 'Ligar uma conta Microsoft',
      reconnectRequired: 'Ligue novamente a sua conta Microsoft para ver os seus ficheiros.',
      reconnect: 'Ligar novamente',
      notEnabled: 'Os ficheiros da Microsoft não estão disponíveis aqui.',
    },
  },
});
