import type { SchoolTrip } from '../words.ts';

export const fr: SchoolTrip = {
  name: 'Voyage de classe',
  description:
    'Trois jours au bord du lac. Demandez ce que disent les fichiers : qui paie quand un enfant tombe malade ?',
  customInstructions:
    'Des parents lisent les réponses : soyez bref et dites dans quel fichier cela se trouve.',
  handbook: {
    title: 'Guide du voyage de classe',
    sections: [
      {
        heading: 'L’aller',
        text: 'Nous nous retrouvons lundi à 7 h 40 à l’entrée nord de la gare. Le train part à 8 h 04, et un car apporte les bagages à la maison. Qui manque le train appelle Mme Keller et suit avec un parent.',
      },
      {
        heading: 'La maison',
        text: 'La maison au bord du lac a onze chambres de quatre à six lits. Les draps et les couvertures sont sur place, pas les serviettes. La lumière s’éteint à dix heures, et chacun reste alors dans sa chambre.',
      },
      {
        heading: 'Les repas',
        text: 'Le petit-déjeuner est à huit heures, le dîner à six heures et demie. À midi, nous mangeons ce que nous avons préparé le matin. Notez les allergies sur le formulaire, pour que la cuisine puisse s’organiser. Il y a toujours un plat sans viande.',
      },
      {
        heading: 'Maladie et accident',
        text: 'Un enfant qui a de la fièvre reste au lit, et nous appelons les parents le jour même. Si un enfant malade doit rentrer plus tôt, les parents paient le trajet. Après un accident, l’assurance de l’école prend en charge le médecin.',
      },
      {
        heading: 'Médicaments',
        text: 'Remettez les médicaments à M. Brandt, avec un mot qui dit combien et quand. Seuls les inhalateurs et les stylos contre les allergies restent avec les enfants.',
      },
      {
        heading: 'Téléphones',
        text: 'Pendant la journée, tous les téléphones sont dans une boîte. Entre cinq et six heures, chacun peut appeler à la maison.',
      },
      {
        heading: 'Dans l’eau',
        text: 'Seuls les enfants qui ont un brevet de natation vont dans le lac, et jamais sans un adulte sur la rive. Sur les pédalos, tout le monde porte un gilet.',
      },
      {
        heading: 'Argent de poche',
        text: 'Vingt euros suffisent pour une glace et une carte postale. Personne ne remplace ce qui se perd.',
      },
      {
        heading: 'Quand quelqu’un enfreint les règles',
        text: 'Qui quitte seul le terrain ou boit de l’alcool est repris par ses parents le jour même.',
      },
    ],
  },
  letter: {
    title: 'Lettre aux parents',
    text: `Chers parents,

En juin, notre classe part trois jours au bord du lac. Voici ce qu’il faut savoir.

## Dates et prix

Le voyage dure du lundi 14 au mercredi 16 juin. Il coûte 145 euros, avec le train, la maison et tous les repas. Merci de verser ce montant avant le 7 mai.

## Une aide pour le prix

Est-ce trop pour votre famille ? Écrivez à la direction. Le fonds de l’école paie alors la moitié, et personne d’autre n’en sait rien.

## Ce qu’il faut mettre dans le sac

De bonnes chaussures, un imperméable, un maillot de bain, une serviette et une lampe de poche. Préparez un seul sac, que votre enfant peut porter seul.

## Inscription

Signez le formulaire et rendez-le avant le 23 avril. Sans signature, aucun enfant ne peut partir.

## En cas d’urgence

Vous nous joignez jour et nuit au 079 555 01 23.

## Le retour

Mercredi à 17 h 20, nous sommes de retour à la gare. Les enfants ne rentrent seuls que si vous l’avez coché sur le formulaire.`,
  },
  notes: {
    title: 'Notes de préparation',
    text: `## Qui fait quoi

Mme Keller réserve le train. M. Brandt s’occupe des médicaments et des premiers secours. La mère d’Ada vient comme troisième adulte.

## S’il pleut

Au lieu de marcher, nous visitons le musée des bateaux. Il ouvre à dix heures ; l’entrée pour tout le groupe coûte 60 euros.

## La randonnée

Huit kilomètres autour du lac, avec une pause au vieux moulin. Il faut compter quatre heures.

## Les soirées

Lundi, nous jouons dans la salle. Mardi, il y a un feu de camp, si le vent le permet.

## Encore ouvert

- Qui prépare un gâteau pour le train ?
- Une seule trousse de secours suffit-elle ?`,
  },
  proposed: 'Qui paie quand un enfant tombe malade pendant le voyage de classe ?',
  questions: [
    ['Qui paie si un enfant tombe malade et doit rentrer ?', 'les parents paient le trajet'],
    ['À quelle heure faut-il être à la gare lundi ?', '7 h 40'],
    ['Combien coûte le voyage ?', '145 euros'],
    ['Est-ce que mon fils peut rentrer seul à la maison ?', 'Les enfants ne rentrent seuls'],
    ['Ma fille est allergique aux noix, à qui le dire ?', 'Notez les allergies'],
    ['Que font-ils s’il pleut ?', 'musée des bateaux'],
    ['Qu’est-ce qu’il faut mettre dans le sac ?', 'De bonnes chaussures'],
    ['Mon fils peut-il nager sans brevet ?', 'brevet de natation'],
    ['Quel numéro appeler en cas d’urgence ?', '079 555 01 23'],
    ['Peut-on téléphoner aux enfants le soir ?', 'chacun peut appeler à la maison'],
  ],
};
