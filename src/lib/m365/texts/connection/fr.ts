/** Of the Microsoft account in the settings. */
export default {
  connectors: {
    microsoft: {
      about: 'Les fichiers de OneDrive et de SharePoint à côté des vôtres',
      state: {
        connected: 'Connecté',
        reconnect: 'Accès terminé',
        none: 'Non connecté',
      },
      unread: 'On ne sait pas pour l’instant quels comptes sont connectés.',
      openFiles: 'Voir les fichiers',
      withdraw: 'Déconnecter',
      withdrawTitle: 'Déconnecter le compte Microsoft ?',
      withdrawCancel: 'Le garder',
      withdrawBody:
        'Dovrane ne lit plus les fichiers, et les liens de vos fichiers ne s’ouvrent plus ici. Chez Microsoft, rien ne change, et les copies restent.',
      result: {
        connected: 'Votre compte Microsoft est connecté.',
        scope_declined:
          'Le compte est connecté, mais sans l’accès à ses fichiers. Reconnectez-le et acceptez tout ce qui est demandé.',
        other_account:
          'C’était un autre compte que celui qui est connecté. Déconnectez d’abord celui-ci.',
        consent_denied:
          'Rien n’a été connecté : l’accès a été refusé. Vous pouvez réessayer à tout moment.',
        session_ended: 'La connexion a pris trop de temps. Recommencez.',
        provider_unavailable: 'Microsoft ne répond pas. Réessayez plus tard.',
        connection_failed: 'Le compte n’a pas pu être connecté. Réessayez dans un instant.',
        resource_not_allowed_by_organization:
          'Votre organisation n’autorise pas cet accès. Son administration peut le changer.',
        account_not_of_the_organization_tenant:
          'Ce compte n’est pas de votre organisation. Prenez celui qu’elle vous a donné.',
        resource_not_for_personal_accounts:
          'Cela ne va qu’avec un compte professionnel ou scolaire.',
        withdrawn: 'Le compte Microsoft est déconnecté.',
        withdraw_cancelled: 'Le compte Microsoft reste connecté.',
        withdraw_failed: 'Le compte n’a pas pu être déconnecté. Réessayez dans un instant.',
      },
    },
  },
} as const;
