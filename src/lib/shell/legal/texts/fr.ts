/**
 * The legal documents. French comes first, and the other languages are held against it. A paragraph
 * is `p1`, `p2` …, an item of the list `i1` …, a paragraph after the list `a1` …; how many there are
 * stands in `legalSections.ts`. Texts are markup. An item is "Label | text", or a text alone. What
 * names a detail of the operator that the build does not know is left out.
 */
export const fr = {
  notice: {
    kicker: 'Qui est derrière Dovrane',
    lead: 'Qui exploite ce service, qui développe Dovrane, et à qui vous adresser.',
    operator: {
      title: 'Exploitant',
      p1: 'Ce service est exploité par :',
      i1: 'Nom | {{operator}}',
      i2: 'Adresse | {{address}}',
      i3: 'E-mail | <a href="mailto:{{email}}">{{email}}</a>',
      i4: 'Registre | {{register}}',
      i5: 'Hébergement | {{hosting}}',
      a1: 'Si vous avez installé Dovrane vous-même, par exemple sur votre ordinateur, l’exploitant, c’est vous : vos données restent chez vous.',
    },
    software: {
      title: 'Logiciel',
      p1: 'Dovrane est conçu et développé par {{maker}}. Il s’appuie sur des logiciels libres, que nomme la <a href="{{licences}}">liste des licences</a>.',
    },
    content: {
      title: 'Contenus',
      p1: 'Les textes, les images et les documents créés ici relèvent des personnes qui les ont créés ou demandés à un agent. L’exploitant ne les examine pas avant qu’ils soient partagés ou publiés.',
      p2: 'Un contenu publié avec Dovrane vous paraît illégal ou porte atteinte à vos droits ? Écrivez à l’exploitant en indiquant l’adresse de la page et ce que vous lui reprochez. Il l’examinera et, s’il le faut, le retirera.',
      p3: 'Dovrane mène aussi à des sites tenus par d’autres. Eux seuls répondent de ce qui s’y trouve.',
    },
  },
  privacy: {
    kicker: 'Vos données',
    lead: 'Dovrane garde ce que vous lui confiez pour que vous le retrouviez. Voici quelles données cela concerne, à quoi elles servent et ce que vous pouvez en décider.',
    responsible: {
      title: 'Qui en répond',
      p1: 'L’exploitant nommé dans les <a href="{{notice}}">mentions légales</a> répond de vos données. Dans ce document, « nous » le désigne.',
      p2: 'Si votre école, votre employeur ou votre cabinet vous a ouvert un accès, c’est cette organisation qui décide de ce qui est traité dans son espace. Nous agissons alors pour elle, et vos demandes s’adressent d’abord à elle.',
    },
    data: {
      title: 'Ce que nous traitons',
      i1: 'Compte | Votre adresse e-mail, votre nom, votre langue, votre fuseau horaire et les espaces dont vous êtes membre.',
      i2: 'Conversations | Vos messages et vos fichiers joints, les réponses des agents et les étapes de leur travail.',
      i3: 'Documents | Ce que vous créez, importez, partagez ou publiez, avec les versions et les commentaires.',
      i4: 'Apprentissage | Vos cartes, vos réponses, vos résultats et vos progrès.',
      i5: 'Dossiers de patients | Dans les cabinets : identité, consultations, lettres et factures. Le secret professionnel les protège.',
      i6: 'Services reliés | Ce que vous choisissez d’ouvrir aux agents, par exemple des fichiers de Microsoft 365.',
      i7: 'Données techniques | La date des accès, le type d’appareil et les erreurs, pour que le service fonctionne et reste sûr.',
    },
    purposes: {
      title: 'À quoi elles servent',
      p1: 'Ces données servent à fournir le service que vous demandez, à le protéger et à respecter la loi. Nous ne les vendons pas, et Dovrane ne contient ni publicité ni pistage.',
      p2: 'Là où le règlement européen s’applique, nous nous fondons sur le contrat, sur notre intérêt légitime à un service sûr, sur nos obligations légales et, pour ce qui est facultatif, sur votre consentement. Vous pouvez le retirer à tout moment.',
    },
    agents: {
      title: 'Ce que reçoivent les agents',
      p1: 'Pour vous répondre, un agent transmet à un modèle de langage ce que la tâche demande : votre question, la conversation et les documents que vous lui avez ouverts.',
      p2: 'Vos contenus ne servent pas à entraîner des modèles, sauf si vous y consentez expressément.',
      p3: 'Aucun agent ne prend à votre sujet de décision qui aurait des effets juridiques. Il propose, une personne décide.',
    },
    recipients: {
      title: 'Qui d’autre les reçoit',
      i1: 'Les personnes avec qui vous partagez | Selon les droits que vous leur donnez.',
      i2: 'Nos sous-traitants | Pour l’hébergement, les modèles de langage et l’envoi de messages. Ils suivent nos instructions.',
      i3: 'Les services que vous reliez ou ouvrez | Par exemple Microsoft 365, une vidéo ou une banque d’images. Leurs propres règles s’appliquent.',
      i4: 'Les autorités | Lorsque la loi nous y oblige.',
      a1: 'Hébergement : {{hosting}}.',
      a2: 'Si des données partent vers un pays dont la protection n’est reconnue ni par la Suisse ni par l’Union européenne, les clauses contractuelles types les protègent.',
    },
    device: {
      title: 'Sur votre appareil',
      p1: 'Dovrane n’utilise que les cookies dont il a besoin :',
      i1: 'dovrane_session | Vous garde connecté. Sans visite pendant 90 jours, la session prend fin.',
      i2: '__Host-dovrane_app_signed_in | Indique à la page qu’une session existe.',
      i3: 'dovrane.locale, dovrane_theme, dovrane_tz | Retiennent pendant un an votre langue, votre thème et votre fuseau horaire.',
      a1: 'Votre navigateur garde aussi vos préférences, ce que vous n’avez pas encore envoyé et l’endroit où vous avez quitté une leçon. Tout cela disparaît quand vous effacez les données du site.',
    },
    retention: {
      title: 'Combien de temps',
      p1: 'Nous gardons vos contenus tant que votre compte existe, ou jusqu’à ce que vous les supprimiez. Ils quittent ensuite les sauvegardes à mesure que celles-ci sont remplacées.',
      p2: 'La loi impose de conserver certaines pièces plus longtemps, comme les factures et les dossiers de patients.',
    },
    security: {
      title: 'Comment nous les protégeons',
      p1: 'Seules les personnes qui en ont besoin pour leur travail ont accès aux données. Si un incident vous expose à un risque, nous vous en informons sans tarder, ainsi que l’autorité compétente.',
    },
    rights: {
      title: 'Vos droits',
      p1: 'Vous pouvez à tout moment :',
      i1: 'savoir quelles données nous avons sur vous et en obtenir une copie ;',
      i2: 'les faire corriger ou supprimer ;',
      i3: 'les emporter dans un format courant ;',
      i4: 'vous opposer à leur traitement ou le faire limiter.',
      a1: 'Écrivez-nous à l’adresse indiquée dans les <a href="{{notice}}">mentions légales</a>. Nous répondons dans les 30 jours.',
      a2: 'Vous pouvez aussi saisir une autorité : en Suisse, le Préposé fédéral à la protection des données et à la transparence ; dans l’Union européenne, l’autorité de votre pays.',
    },
    changes: {
      title: 'Si ce document change',
      p1: 'La date en tête de page est celle de la dernière version. Nous vous avertissons avant tout changement qui compte pour vous.',
    },
  },
  terms: {
    kicker: 'Les règles',
    lead: 'Ce que vous pouvez attendre de Dovrane, et ce que nous attendons de vous. Ces conditions s’appliquent dès que vous utilisez le service.',
    service: {
      title: 'Le service',
      p1: 'Dovrane est un espace pour apprendre et travailler avec des agents : vous leur posez des questions, leur confiez des tâches et gardez ce qui en naît. L’exploitant nommé dans les <a href="{{notice}}">mentions légales</a> fournit ce service ; « nous » le désigne ici.',
      p2: 'Si une organisation vous a ouvert un accès, ses règles s’ajoutent à celles-ci.',
    },
    account: {
      title: 'Votre compte',
      p1: 'Donnez une adresse e-mail à laquelle on peut vous joindre, et gardez vos accès pour vous. Prévenez-nous si vous pensez que quelqu’un d’autre s’en sert.',
      p2: 'Les mineurs ont besoin de l’accord d’un parent ou de leur école.',
    },
    conduct: {
      title: 'Ce qui n’est pas permis',
      p1: 'Vous pouvez faire avec Dovrane tout ce que la loi permet. Il est interdit :',
      i1: 'd’enfreindre la loi ou les droits d’autrui, ou d’en charger un agent ;',
      i2: 'de tromper, de harceler ou de surveiller des personnes ;',
      i3: 'd’apporter des données d’autrui sans en avoir le droit ;',
      i4: 'de contourner les protections du service ou de perturber son fonctionnement.',
      a1: 'En cas d’infraction, nous pouvons bloquer un contenu ou un compte. Nous vous en disons la raison et, sauf urgence, nous vous entendons d’abord.',
    },
    agents: {
      title: 'Le travail des agents',
      p1: 'Un agent peut se tromper, même quand il paraît sûr de lui. Vérifiez ce qui compte avant de vous y fier.',
      p2: 'Ses réponses ne remplacent pas l’avis d’un médecin, d’une avocate ou d’un autre spécialiste. Dans un cabinet, les soins et les factures restent sous la responsabilité de la personne qui soigne.',
      p3: 'Quand vous autorisez un agent à agir en votre nom, par exemple à envoyer un message, c’est vous qui agissez.',
    },
    content: {
      title: 'Vos contenus',
      p1: 'Ce que vous apportez reste à vous. Ce que les agents en font pour vous aussi, autant que la loi le permet. Nous ne l’utilisons que pour fournir le service.',
      p2: 'Avant de partager ou de publier, assurez-vous d’en avoir le droit. Selon les droits que vous donnez, d’autres peuvent alors lire, copier ou modifier vos contenus.',
    },
    availability: {
      title: 'Disponibilité',
      p1: 'Nous veillons à ce que Dovrane fonctionne en tout temps, sans pouvoir le garantir. Nous annonçons les travaux prévisibles.',
      p2: 'Le service évolue. Si une fonction importante doit disparaître, nous vous prévenons assez tôt pour que vous puissiez emporter vos contenus.',
    },
    price: {
      title: 'Prix',
      p1: 'Quand une offre est payante, vous en voyez le prix avant de la choisir. Rien n’est facturé sans votre accord.',
    },
    end: {
      title: 'Fin du contrat',
      p1: 'Vous pouvez partir à tout moment et faire supprimer votre compte. De notre côté, nous pouvons mettre fin au service avec un préavis de 30 jours, ou sans préavis en cas d’infraction grave.',
      p2: 'Emportez d’abord vos contenus : une fois le compte supprimé, personne ne peut les rétablir.',
    },
    liability: {
      title: 'Responsabilité',
      p1: 'Nous répondons sans limite des dommages causés intentionnellement ou par négligence grave, et de toute atteinte à la vie ou à l’intégrité physique. Pour le reste, notre responsabilité est exclue autant que la loi le permet.',
    },
    law: {
      title: 'Droit et changements',
      p1: 'Le droit du pays où l’exploitant a son siège s’applique, et les tribunaux de ce siège sont compétents. Si vous êtes consommateur, vous gardez la protection et les tribunaux que la loi de votre pays vous garantit.',
      p2: 'Si nous modifions ces conditions, nous vous en avertissons au moins 30 jours à l’avance. Si vous n’êtes pas d’accord, vous pouvez partir avant qu’elles s’appliquent.',
    },
  },
} as const;
