import type { Skill } from '../area/skill.ts';

export const graphicSkill: Skill = {
  id: 'graphic',
  domain: 'production',
  version: '1.0',
  name: {
    fr: 'Graphisme',
    en: 'Graphic',
    de: 'Grafik',
    it: 'Grafica',
    es: 'Gráfico',
    pt: 'Grafismo',
  },
  description: {
    fr: 'Dessine des affiches, des schémas et d’autres graphismes que l’on peut retoucher.',
    en: 'Draws posters, diagrams and other graphics that can be edited.',
    de: 'Zeichnet Plakate, Schaubilder und andere Grafiken, die man bearbeiten kann.',
    it: 'Disegna manifesti, schemi e altre grafiche che si possono modificare.',
    es: 'Dibuja carteles, esquemas y otros gráficos que se pueden retocar.',
    pt: 'Desenha cartazes, esquemas e outros grafismos que se podem retocar.',
  },
  use: {
    fr: 'Quand vous demandez une affiche ou un schéma.',
    en: 'For posters and diagrams.',
    de: 'Wenn Sie ein Plakat oder ein Schaubild wünschen.',
    it: 'Quando chiedi un manifesto o uno schema.',
    es: 'Cuando pides un cartel o un esquema.',
    pt: 'Quando se pede um cartaz ou um esquema.',
  },
  tools: ['graphic', 'picture'],
  text: `1. Find out where it will be seen, and make the board in that size: 794 × 1123 for a printed A4 page, 1080 × 1080 for a post, 1920 × 1080 for a screen. Each further version is a board of its own.
2. A poster says one thing, which is read from afar: one large title, one picture or shape that carries it, and when and where in smaller letters. Leave a margin of a twelfth of the width.
3. In a diagram, boxes of one kind have one size and stand on one line. Arrows go from edge to edge. Letters are at least 18 high.
4. What comes first lies below. Begin with the ground, and give each shape an id that says what it is. Give texts a wrapWidth, and two or three colours to the whole. A picture that shapes cannot show is made first, by picture, and named as href.
5. Look at the picture that you get back: nothing is cut off, covered or too pale. Mend it by the ids of the shapes before you answer.
6. Change only what the person asks for. They may have drawn on it themselves: read it first.`,
};
