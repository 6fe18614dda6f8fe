import type { TemplateWords } from '../templates.ts';

export default {
  blank: {
    name: 'Page blanche',
    about: 'Un titre et une ligne vide.',
    sections: [['', '']],
  },
  explain: {
    name: 'Expliquer',
    about: 'Un but, une idée, un exemple et l’essentiel.',
    sections: [
      [
        'De quoi s’agit-il ?',
        'Dites en deux phrases pourquoi ce sujet mérite dix minutes.',
        'Après cette leçon, on sait…',
      ],
      [
        'L’idée',
        'Expliquez l’idée avec des mots de tous les jours.',
        'Un exemple',
        'Racontez un cas que l’on rencontre vraiment.',
      ],
      ['L’essentiel', 'Ce qu’il faut retenir, en une phrase.'],
    ],
  },
  howTo: {
    name: 'Mode d’emploi',
    about: 'Ce qu’il faut préparer, puis un pas après l’autre.',
    sections: [
      [
        'Avant de commencer',
        'Nommez ce qu’il faut avoir sous la main, et le temps que cela prend.',
      ],
      [
        'Pas à pas',
        'Premier pas',
        'Dites quoi faire, puis à quoi l’on voit que c’est réussi.',
        'Deuxième pas',
        'Un seul geste par pas : on suit mieux.',
      ],
      ['Si cela ne marche pas', 'L’erreur la plus fréquente, et comment la réparer.'],
    ],
  },
  case: {
    name: 'Étude de cas',
    about: 'Une situation, une question, ce que l’on en retient.',
    sections: [
      [
        'Ce qui s’est passé',
        'Commencez par la personne et le lieu.',
        'Racontez dans l’ordre, sans juger.',
      ],
      [
        'Que feriez-vous ?',
        'Posez ici la question à laquelle il n’y a pas de réponse toute faite.',
      ],
      [
        'Ce que l’on en retient',
        'Dites ce qui a aidé, et ce que l’on ferait autrement.',
        'Une phrase de quelqu’un qui y était.',
      ],
    ],
  },
  memo: {
    name: 'Aide-mémoire',
    about: 'L’essentiel d’un sujet, à relire en deux minutes.',
    sections: [
      ['En une phrase', 'Dites l’essentiel comme à un ami.'],
      [
        'Les mots à connaître',
        'Premier mot',
        'Ce qu’il veut dire, en une ligne.',
        'Deuxième mot',
        'Ce qu’il veut dire, en une ligne.',
      ],
      ['Pour aller plus loin', 'Nommez un livre, une page ou une personne à qui demander.'],
    ],
  },
} satisfies TemplateWords;
