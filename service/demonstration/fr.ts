import type { Demonstration } from './demonstration.ts';

export const fr: Demonstration = {
  conversations: [
    {
      title: 'Que puis-je demander ici ?',
      question: 'Que puis-je demander ici ?',
      answer: `Pour commencer, par exemple ceci. Cliquez sur une demande pour la mettre dans le champ de texte :

{{requests}}

Cette conversation et les trois projets accompagnent votre nouveau compte, à titre d’exemples. Modifiez-les à votre guise.`,
    },
  ],
  projects: [
    {
      name: 'L’italien pour les vacances',
      description: 'De quoi commander, demander son chemin et remercier comme il faut.',
      customInstructions:
        'Faites des phrases courtes. Corrigez mes fautes et terminez par un petit exercice.',
      conversations: [
        {
          title: 'Commander au café',
          question:
            'Comment commander un café et un croissant sans avoir l’air de réciter un guide ?',
          answer: `Soyez bref, comme tout le monde au comptoir :

> Un caffè e un cornetto, per favore.

Un *caffè* est toujours un expresso. Pour y mettre du lait, demandez un *cappuccino*.

**À vous :** comment demanderiez-vous l’addition ?`,
        },
        {
          title: 'Essere ou stare ?',
          question: 'Quand dit-on « sono », et quand « sto » ?',
          answer: `*Essere* dit ce qu’est une personne ou une chose : **sono stanca**, je suis fatiguée.

*Stare* dit comment on va, ou ce que l’on est en train de faire : **sto bene**, je vais bien ; **sto leggendo**, je suis en train de lire.

**À vous :** « Je suis à Rome et je suis en train de manger une glace. »`,
        },
      ],
    },
    {
      name: 'Fête de la rue',
      description: 'Un après-midi de septembre, pour tous les habitants de la rue.',
      customInstructions:
        'Nous sommes six bénévoles et avons peu de temps. Proposez d’abord le plus simple.',
      conversations: [
        {
          title: 'Par quoi commencer',
          question: 'Nous sommes six et il reste trois semaines. Que faut-il régler en premier ?',
          answer: `Trois choses dont tout le reste dépend :

1. **L’autorisation.** Demandez cette semaine à la commune de fermer la rue ; la réponse peut prendre dix jours.
2. **Les tables et les bancs.** Une société locale en a sûrement. Qui connaît qui ?
3. **Un billet dans chaque boîte aux lettres :** la date, l’heure et « apportez quelque chose à partager ».

La musique, les jeux et la décoration attendront la semaine prochaine.`,
        },
      ],
    },
  ],
};
