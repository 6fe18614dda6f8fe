import type { LibraryWords } from '../words.ts';

export const fr: LibraryWords = {
  party: {
    folder: 'Fête de la rue',
    letter: {
      title: 'Lettre aux voisins',
      text: `Chères voisines, chers voisins,

un samedi de septembre, la rue sera à nous : de 15 h à 19 h, sans voitures.

- Apportez quelque chose à partager, et une chaise si vous en avez une.
- Les voitures peuvent rester sur la place derrière l’école jusqu’à 20 h.
- Si vous pouvez donner un coup de main, glissez un mot dans notre boîte aux lettres.

S’il pleut, on se retrouve à la salle de gymnastique.`,
    },
    table: {
      title: 'Qui apporte quoi',
      rows: [
        ['Quoi', 'Combien', 'Qui'],
        ['Tables', '8', 'Club d’aviron'],
        ['Bancs', '16', 'Club d’aviron'],
        ['Salades', '5', ''],
        ['Gâteaux', '6', ''],
        ['Limonade (litres)', '20', 'Numéro 14'],
      ],
    },
    poster: {
      title: 'Affiche',
      lines: ['Fête de la rue', 'Samedi, de 15 h à 19 h', 'Apportez quelque chose à partager !'],
    },
    checklist: {
      title: 'Le jour même',
      points: [
        'Poser les barrières, avec l’autorisation dessus',
        'Aller chercher les tables et les bancs',
        'Rallonge, sacs-poubelle, pharmacie',
        'Accrocher l’affiche et les guirlandes',
        'Laisser un passage pour les pompiers',
        'Balayer la rue et enlever les barrières',
      ],
    },
  },
  school: {
    folder: 'Pour l’école',
    tides: {
      title: 'Pourquoi il y a deux marées par jour',
      text: `La Lune attire la mer, et plus fort là où elle est plus proche.

- Du côté tourné vers la Lune, l’eau monte vers elle.
- De l’autre côté, l’attraction est la plus faible, et l’eau reste en arrière.

La mer se bombe donc des deux côtés, et la Terre tourne dessous. Chaque lieu passe par les deux bosses en 24 heures et 50 minutes environ.

**Pour réfléchir :** pourquoi la marée haute arrive-t-elle chaque jour près d’une heure plus tard ?`,
    },
    film: 'Film sur les marées (en anglais)',
    recording: 'Comparer des fractions (en anglais)',
    model: 'Un phare',
  },
  cafe: {
    folder: 'L’italien au café',
    phrases: { title: 'Six phrases', hint: 'Lisez-les à voix haute, l’une après l’autre.' },
    cards: {
      title: 'Cartes à retourner',
      hint: 'Comment le dit-on ? Cliquez sur une carte pour la retourner.',
    },
    said: [
      'Bonjour !',
      'Un café, s’il vous plaît.',
      'L’addition, s’il vous plaît.',
      'Combien ça coûte ?',
      'Où est la gare ?',
      'Merci beaucoup !',
    ],
  },
};
