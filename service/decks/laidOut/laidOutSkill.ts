import { COLOUR_TOKENS } from '@dovrane/engines/themes/theme.ts';
import { THEMES } from '@dovrane/engines/themes/themes.ts';
import type { Skill } from '../../area/skill.ts';
import { words } from '../../area/words.ts';
import { CANVAS } from './laidOutFile.ts';
import { objectsInWords } from './objectsInWords.ts';

export const laidOutSkill: Skill = {
  id: 'designed-slides',
  domain: 'production',
  version: '1.0',
  name: words(
    'Diapositives sur mesure',
    'Designed slides',
    'Gestaltete Folien',
    'Diapositive su misura',
    'Diapositivas a medida',
    'Diapositivos à medida',
  ),
  description: words(
    'Compose chaque diapositive librement, avec des films, des cartes et des questions.',
    'Lays out each slide freely, with films, cards and questions.',
    'Gestaltet jede Folie frei, mit Filmen, Karten und Fragen.',
    'Compone liberamente ogni diapositiva, con filmati, schede e domande.',
    'Compone cada diapositiva con libertad, con vídeos, tarjetas y preguntas.',
    'Compõe cada diapositivo livremente, com filmes, cartões e perguntas.',
  ),
  use: words(
    'Quand vous voulez des diapositives avec lesquelles on travaille, ou qui ont leur propre style.',
    'For interactive slides.',
    'Für Folien, mit denen man arbeitet, oder mit eigenem Aussehen.',
    'Per diapositive con cui si lavora, o con uno stile proprio.',
    'Para diapositivas con las que se trabaja, o con estilo propio.',
    'Para diapositivos com que se trabalha, ou com estilo próprio.',
  ),
  tools: ['design_presentation', 'design_slide'],
  text: `1. Take write_presentation for plain talks: it has charts, steps and layouts that these slides lack. Lay out slides yourself when the person wants a look of its own, films, cards or questions.
2. Begin with design_presentation. Its look is one of ${Object.keys(THEMES).join(', ')}, or a record {id, colors, fonts: {heading, body, mono}} of your own. Then call design_slide for each slide, in order. What is wrong is named, and the slide is shown once you have mended it.
3. A slide is {title, background: {variant: solid | gradient | image | video, color, gradient, image, video, overlay}, objects, notes}. Its canvas is ${CANVAS.w} by ${CANVAS.h} pixels. Leave 96 at the edges. Titles have 56 to 72, text at least 32. A text needs its lines times its size times lineHeight.
4. An object is {id, type, x, y, w, h, rotation, z, visible, props}. Later ones stand in front. Texts are markdown. A colour is {"token": "primary"}, or as in CSS; the tokens are ${Object.keys(COLOUR_TOKENS).join(', ')}. Pictures, films and sounds are paths of the conversation’s files or ids from the library; say in {value, alt} what they show. Icons have the names of lucide.
5. Something happens by "gameEvents" of an object or a slide: [{"trigger": "click", "actions": [{"kind": "show", "target": "<id of an object>"}, {"kind": "hide", "target": "<id>"}]}]. "chapterAnchor": {"name"} on a slide begins a chapter.
6. An accordion is made of objects with "reflow": {group, index, role}: for each index a shape with the role frame, a text with the role header, and a text with the role panel. Only the first panel is visible. A click on a header shows its panel and hides the others. Leave each panel a place of its own below its header: editors and printed slides show them all.
7. One question a slide, and a result at the end.
8. The types, with their props and what they are without them:
${objectsInWords()}`,
};
