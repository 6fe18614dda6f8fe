/** Of servers of tools that people connect. */
export default {
  connectors: {
    search: 'Chercher parmi les connexions',
    noMatch: 'Rien ne correspond à « {{query}} ».',
    server: {
      offer: 'Un outil à vous',
      about: 'Un serveur qui parle MCP, par son adresse',
      connect: 'Connecter un outil',
      tools: '{{n}} {{n:outil|outils}}',
      state: {
        connected: 'Connecté',
        unreachable: 'Ne répond pas',
        keyRefused: 'Clé refusée',
        insecure: 'Plus dans votre réseau',
        noTools: 'Plus d’outils',
      },
      otherKey: 'Changer la clé',
      disconnect: 'Déconnecter',
      write: {
        newTitle: 'Connecter un outil',
        keyTitle: 'Changer la clé de {{name}}',
        text: 'Vos agents s’en servent quand ils en ont besoin, et vous demandent avant chaque appel.',
        close: 'Fermer',
        cancel: 'Annuler',
        address: 'Adresse',
        addressHint: 'Telle que le serveur l’indique, souvent avec « /mcp » à la fin.',
        key: 'Clé',
        keyHint: 'Seulement si le serveur en demande une. Personne ne pourra la relire.',
        submit: 'Connecter',
      },
      leave: {
        title: 'Déconnecter {{name}} ?',
        text: 'Vos agents ne s’en servent plus, et la clé est effacée. Vous pourrez le connecter de nouveau.',
        close: 'Fermer',
        keep: 'Garder',
        confirm: 'Déconnecter',
      },
      refusal: {
        address:
          'Ce n’est pas l’adresse d’un serveur. Elle commence par https://, et un mot de passe n’y a pas sa place.',
        insecure:
          'Sans https, d’autres pourraient lire en chemin. Seul un serveur de votre propre réseau peut s’en passer.',
        key: 'Cette clé contient des signes qu’aucune clé n’a.',
        keyRefused: 'Le serveur refuse l’accès. Vérifiez la clé.',
        unreachable:
          'Personne ne répond à cette adresse. Vérifiez-la, et que le serveur est en marche.',
        noTools: 'Un serveur répond, mais pas avec des outils. L’adresse est peut-être incomplète.',
        tooMany: 'Vous avez connecté autant d’outils que possible. Déconnectez-en d’abord.',
        failed: 'Cela n’a pas fonctionné. Réessayez.',
      },
    },
  },
} as const;
