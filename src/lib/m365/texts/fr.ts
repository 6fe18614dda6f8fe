/** What other pages say of such files: the sidebar of the library, its search, and messages that take some along. */
export default {
  library: {
    microsoft: 'Microsoft 365',
    oneDrive: 'OneDrive',
    m365Sites: 'Sites SharePoint',
    m365AllSites: 'Tous les sites',
  },
  artifacts: {
    microsoft: {
      title: 'Fichiers Microsoft',
      throttled: 'Microsoft reçoit trop de demandes. Réessayez dans un instant.',
      forbidden: 'Microsoft ne vous donne pas accès à ces fichiers.',
      reauthorizeDenied: 'L’accès à vos fichiers Microsoft n’a pas été renouvelé.',
      unavailable: 'Microsoft ne répond pas. Réessayez dans un instant.',
      organizationForbids:
        'Votre organisation n’autorise pas Dovrane à lire ces fichiers. Son administration peut le changer.',
      organizationTenant:
        'Votre organisation n’admet que ses propres comptes Microsoft. Connectez celui qu’elle vous a donné.',
    },
  },
  connectors: {
    microsoft: {
      notConnected: 'Connectez votre compte Microsoft pour voir ces fichiers.',
      connect: 'Connecter un compte Microsoft',
      reconnectRequired: 'Reconnectez votre compte Microsoft pour voir vos fichiers.',
      reconnect: 'Reconnecter',
      notEnabled: 'Les fichiers Microsoft ne sont pas proposés ici.',
    },
  },
} as const;
