import { answersComment } from '../../area/answersComment.ts';
import { drawsPicture } from '../../area/drawsPicture.ts';
import type { Scenario, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { STAIRS } from './stairsPicture.ts';

const PICTURE = 'pictures/steps.svg';

const TITLE = words(
  'Les prochaines étapes',
  'What comes next',
  'Wie es weitergeht',
  'I prossimi passi',
  'Los próximos pasos',
  'Os próximos passos',
);
const POINTS: readonly Words[] = [
  words(
    'Ce qui est décidé',
    'What is decided',
    'Was feststeht',
    'Che cosa è deciso',
    'Lo que está decidido',
    'O que está decidido',
  ),
  words(
    'Qui s’en charge',
    'Who does it',
    'Wer es übernimmt',
    'Chi se ne occupa',
    'Quién se encarga',
    'Quem trata disso',
  ),
  words('Jusqu’à quand', 'By when', 'Bis wann', 'Entro quando', 'Para cuándo', 'Até quando'),
];
const DONE = words(
  'J’ai ajouté une diapositive avec les prochaines étapes et une image, à la suite de la première. Pour ce que vous décrivez précisément, il me faudrait un modèle de langage.',
  'I’ve added a slide with the next steps and a picture, after the first one. For exactly what you describe, I’d need a language model.',
  'Ich habe nach der ersten Folie eine mit den nächsten Schritten und einem Bild eingefügt. Für genau das, was Sie beschreiben, bräuchte ich ein Sprachmodell.',
  'Ho aggiunto dopo la prima una diapositiva con i prossimi passi e un’immagine. Per fare esattamente ciò che descrivi mi servirebbe un modello linguistico.',
  'He añadido tras la primera una diapositiva con los próximos pasos y una imagen. Para hacer exactamente lo que describe, necesitaría un modelo de lenguaje.',
  'Acrescentei, a seguir ao primeiro, um diapositivo com os próximos passos e uma imagem. Para fazer exatamente o que descreve, precisaria de um modelo de linguagem.',
);
const LEFT = words(
  'Je n’ai pas terminé : mon travail a été annulé, ou la présentation a été fermée.',
  'I haven’t finished: my work was taken back, or the deck was closed.',
  'Ich bin nicht fertig geworden: Meine Arbeit wurde zurückgenommen, oder die Präsentation wurde geschlossen.',
  'Non ho finito: il mio lavoro è stato annullato, oppure la presentazione è stata chiusa.',
  'No lo he terminado: se ha deshecho mi trabajo o se ha cerrado la presentación.',
  'Não terminei: o meu trabalho foi anulado ou a apresentação foi fechada.',
);

/** What an agent does in a deck that somebody called it to, while people go on there. */
export const workAlong: Scenario = {
  name: 'workAlong',
  title: 'Adds a slide to a deck that people edit',
  steps: [
    { ...drawsPicture(PICTURE, STAIRS), when: 'artifact' },
    {
      does: 'use',
      tool: 'change_deck',
      when: 'artifact',
      keeps: 'changed',
      words: words(
        'Travaille dans la présentation, avec les autres',
        'Works in the deck, with the others',
        'Arbeitet in der Präsentation, mit den anderen',
        'Lavora nella presentazione, con gli altri',
        'Trabaja en la presentación, con los demás',
        'Trabalha na apresentação, com os outros',
      ),
      with: {
        artifact: '{{artifact}}',
        steps: [
          { does: 'add', after: 1, title: '…', points: POINTS, picture: PICTURE },
          { does: 'write', slide: 2, shape: 1, text: TITLE },
          { does: 'move', slide: 2, shape: 3, left: 54, top: 26, width: 40, height: 60 },
        ],
      },
    },
    {
      does: 'use',
      tool: 'write_in_deck_chat',
      when: 'changed',
      words: words(
        'Le dit aux autres',
        'Tells the others',
        'Sagt es den anderen',
        'Lo dice agli altri',
        'Se lo dice a los demás',
        'Diz aos outros',
      ),
      with: { artifact: '{{artifact}}', text: DONE },
    },
    answersComment(DONE, { when: ['comment', 'changed'] }),
    answersComment(LEFT, { when: 'comment', unless: 'changed' }),
    { does: 'say', when: 'changed', words: DONE },
    { does: 'say', unless: 'changed', words: LEFT },
  ],
};
