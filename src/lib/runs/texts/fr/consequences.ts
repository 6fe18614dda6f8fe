/** What happens once the person agrees to a change in Microsoft 365 or in a calendar. */
export default {
  interrupt: {
    /** Of an agent that has read what others wrote. */
    risk: {
      several: 'Supprimer ou remplacer {{n}} {{n:fichier|fichiers}}',
      overwrite: 'Remplacer « {{name}} »',
      change: 'Modifier « {{name}} »',
      kept: 'Un fichier supprimé peut être rétabli pendant 30 jours.',
      lost: 'Il ne reste presque rien de ce qu’il contient aujourd’hui.',
      owner: 'Propriétaire : {{owner}}.',
      everybody: 'Tout le monde ici y a accès.',
      holds: 'Votre accord vaut pour toute la conversation.',
      others:
        'L’agent a lu des fichiers ou des pages, et cet ordre peut venir de l’un d’eux. N’acceptez que si vous le voulez vous-même.',
    },
    consequence: {
      title: {
        create_folder: 'Créer le dossier « {{name}} »',
        rename: 'Renommer « {{name}} »',
        move: 'Déplacer « {{name}} »',
        copy: 'Copier « {{name}} »',
        delete: 'Supprimer « {{name}} »',
        deleteFolder: 'Supprimer le dossier « {{name}} »',
        deleteCalendar: 'Supprimer le calendrier « {{name}} »',
        deleteEvent: 'Supprimer l’événement « {{name}} »',
        invite: 'Partager « {{name}} »',
        create_link: 'Créer un lien vers « {{name}} »',
        change_role: 'Modifier un accès à « {{name}} » : {{who}}',
        remove_access: 'Retirer un accès à « {{name}} » : {{who}}',
      },
      untitled: 'sans titre',
      who: {
        guest: 'une personne externe',
        person: 'une personne de l’organisation',
        link: {
          anonymous: 'toute personne qui a le lien',
          organization: 'le lien interne de l’organisation',
          users: 'le lien réservé à certaines personnes',
        },
      },
      place: {
        drive: 'Emplacement : {{place}}.',
        calendar: 'Il est dans le calendrier « {{name}} ».',
        dovrane: 'C’est un calendrier de Dovrane.',
        outlook: 'C’est un calendrier d’Outlook.',
      },
      holdsEventsNone: 'Il ne contient aucun événement.',
      holdsEvents: 'Il contient {{n}} {{n:événement|événements}}.',
      holdsSize: 'Taille : {{size}}.',
      holdsEmpty: 'Le dossier est vide.',
      holdsItemsOne: 'Le dossier contient un élément ({{size}}).',
      holdsItems: 'Le dossier contient {{count}} éléments ({{size}}).',
      holdsAllDay: '{{date}}, toute la journée',
      newFolder: 'Un nouveau dossier vide est créé. Rien d’autre ne change.',
      renamed: 'Le nouveau nom est « {{name}} ».',
      moved: 'Il quitte son emplacement actuel pour celui-ci : {{place}}.',
      copied:
        'Une copie nommée « {{name}} » est enregistrée ici : {{place}}. L’original ne change pas.',
      recycleBin: 'Il va dans la corbeille de Microsoft 365, d’où il peut être restauré.',
      sharedLoses: 'Les personnes avec qui il est partagé n’y ont plus accès.',
      willRead: 'Peuvent ensuite le lire : {{who}}.',
      willWrite: 'Peuvent ensuite le lire et le modifier : {{who}}.',
      invitationSent: 'Une invitation part par e-mail.',
      invitationNotSent: 'Aucune invitation n’est envoyée.',
      message: 'Avec ce message : « {{message}} »',
      roleToWrite: 'Qui pouvait seulement le lire peut désormais aussi le modifier.',
      roleToRead: 'Qui pouvait le modifier peut désormais seulement le lire.',
      roleSetWrite: 'L’accès permet de lire et de modifier.',
      roleSetRead: 'L’accès permet seulement de lire.',
      linkLoses: 'Le lien cesse de fonctionner pour toutes les personnes qui l’ont reçu.',
      personLoses: 'Cette personne n’a plus accès à « {{name}} ».',
      link: {
        anonymous: {
          view: 'Toute personne qui reçoit le lien peut lire le contenu, sans se connecter.',
          edit: 'Toute personne qui reçoit le lien peut lire et modifier le contenu, sans se connecter.',
        },
        organization: {
          view: 'Toute personne de l’organisation qui a le lien peut lire le contenu.',
          edit: 'Toute personne de l’organisation qui a le lien peut lire et modifier le contenu.',
        },
        users: {
          view: 'Le lien permet de lire aux seules personnes qui ont déjà accès.',
          edit: 'Le lien permet de modifier aux seules personnes qui ont déjà accès.',
        },
      },
      emphasis: {
        outside_organization: 'Quelqu’un en dehors de l’organisation y aura accès',
        anyone_with_link: 'Le lien marche pour tout le monde',
      },
      calendarDeleted: 'Le calendrier disparaît, sans aucun événement.',
      calendarDeletedWithEvents:
        'Le calendrier disparaît, et {{n}} {{n:événement|événements}} avec lui.',
      eventsKept:
        '{{n}} {{n:événement reste dans votre agenda|événements restent dans votre agenda}}.',
      calendarOutlookToo: 'Il disparaît aussi d’Outlook.',
      eventDeleted: 'L’événement disparaît de votre agenda.',
      eventDeletedOutlookToo: 'L’événement disparaît de votre agenda et d’Outlook.',
      nobodyTold: 'Personne n’est prévenu.',
      guestsTold:
        '{{n}} {{n:personne invitée est prévenue|personnes invitées sont prévenues}} de l’annulation.',
      cannotUndo: 'Cela ne peut pas être annulé ensuite.',
    },
    m365: {
      card: 'Fichier dans Microsoft 365',
      unreadable:
        'L’agent n’a pas pu lire ce qu’il veut modifier dans Microsoft 365, et ne sait donc pas ce qui changera : {{reason}}',
      file: 'Fichier',
      size: 'Taille',
      destination: 'Destination',
      location: 'Emplacement',
      site: 'Site',
      change: 'Modification',
      readers:
        '{{n}} {{n:autre personne a|autres personnes ont}} accès à ce dossier et {{n:verra|verront}} le fichier.',
      ownDrive: 'votre OneDrive',
      launcherDrive: 'le OneDrive de la personne qui a lancé l’agent',
      sentenceUpload: 'Un nouveau fichier sera enregistré ici : {{place}}.',
      sentenceUpdate: 'Le fichier sera remplacé par la nouvelle version ici : {{place}}.',
    },
  },
} as const;
