/** Of the Microsoft account in the settings. */
export default {
  connectors: {
    microsoft: {
      about: 'Les fichiers de OneDrive et de SharePoint à côté des vôtres, et vos e-mails Outlook',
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
        'Dovrane ne lit plus ses fichiers ni ses e-mails, et les liens de vos fichiers ne s’ouvrent plus ici. Chez Microsoft, rien ne change, et les copies restent.',
      result: {
        connected: 'Votre compte Microsoft est connecté.',
        scope_declined:
          'Tout ce qui était demandé n’a pas été accepté : rien n’a changé. Réessayez et acceptez tout.',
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
      mailbox: {
        label: 'Boîte aux lettres Outlook',
        about: 'Lire et écrire ses e-mails dans Dovrane',
        waits: 'Son compte n’est plus connecté',
        add: 'Ajouter la boîte',
        write: 'Autoriser le classement et les gros e-mails',
        writeHint: 'Ne peut pas encore déplacer d’e-mails ni en envoyer de gros',
        added: 'Ajoutée',
        none: 'Non ajoutée',
      },
      runs: {
        label: 'Vos agents',
        about: 'Accès à ses fichiers et e-mails ; ils demandent avant de changer quoi que ce soit',
        allow: 'Autoriser',
        stop: 'Ne plus autoriser',
        yes: 'Autorisés',
        files: 'Fichiers seulement',
        no: 'Non autorisés',
      },
      outlook: {
        added: 'La boîte aux lettres de votre compte Microsoft est connectée.',
        unconfigured:
          'Les boîtes aux lettres de comptes Microsoft ne peuvent pas être ajoutées ici.',
        not_lent:
          'La boîte n’a pas été ajoutée : la lecture et l’envoi d’e-mails n’ont pas été autorisés. Réessayez et acceptez les deux.',
        reconnect: 'Reconnectez le compte Microsoft avant d’ajouter sa boîte aux lettres.',
        expired: 'Cela a pris trop de temps. Ajoutez la boîte à nouveau.',
        denied:
          'La boîte n’a pas été ajoutée : l’accès a été refusé. Vous pouvez réessayer à tout moment.',
        choose_organization:
          'Le compte fait partie de plusieurs organisations, et aucune n’a été choisie pour la boîte.',
        failed: 'La boîte n’a pas pu être ajoutée. Réessayez dans un instant.',
      },
      grant: {
        granted: 'Vos agents peuvent désormais utiliser votre compte Microsoft.',
        unconfigured: 'Les agents ne peuvent pas utiliser de comptes Microsoft ici.',
        expired: 'Vous avez été déconnecté entre-temps. Autorisez-le à nouveau.',
        denied: 'Vos agents ne peuvent toujours pas utiliser le compte : l’accès a été refusé.',
        other_account:
          'C’était un autre compte que celui qui est connecté. Vos agents ne peuvent utiliser ni l’un ni l’autre.',
        choose_organization:
          'Le compte fait partie de plusieurs organisations, et aucune n’a été choisie pour vos agents.',
        failed: 'Cela n’a pas pu être enregistré. Réessayez dans un instant.',
      },
    },
  },
} as const;
