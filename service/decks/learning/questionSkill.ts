import { MEMBERS } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { isJudgedKind } from '@dovrane/engines/lessons/kinds/judgedKinds.ts';
import { membersInWords } from '@dovrane/engines/lessons/kinds/inWords.ts';
import type { Skill } from '../../area/skill.ts';
import { words } from '../../area/words.ts';

const KINDS = Object.entries(MEMBERS)
  .filter(([kind]) => isJudgedKind(kind))
  .map(([kind, members]) => `- ${kind}: ${membersInWords(members)}`)
  .join('\n');

export const questionSkill: Skill = {
  id: 'questions',
  domain: 'production',
  version: '1.0',
  name: words('Quiz', 'Quiz', 'Quiz', 'Quiz', 'Cuestionario', 'Questionário'),
  description: words(
    'Pose des questions dans une présentation, avec des explications et un résultat à la fin.',
    'Asks questions in a presentation, with explanations and a result at the end.',
    'Stellt Fragen in einer Präsentation, mit Erklärungen und einem Ergebnis am Ende.',
    'Fa domande in una presentazione, con spiegazioni e un risultato alla fine.',
    'Hace preguntas en una presentación, con explicaciones y un resultado al final.',
    'Faz perguntas numa apresentação, com explicações e um resultado no fim.',
  ),
  use: words(
    'Quand vous demandez un test ou un quiz sur une présentation.',
    'For a quiz on slides.',
    'Für einen Test oder ein Quiz zu einer Präsentation.',
    'Per un test o un quiz su una presentazione.',
    'Para un test o un cuestionario sobre una presentación.',
    'Para um teste ou questionário sobre uma apresentação.',
  ),
  tools: ['read_deck', 'change_deck'],
  text: `1. Read the deck. Ask about what its slides say, one question a slide: add a slide with a title and without points, then “ask” on it. Say in the feedback of each wrong option why it is wrong.
2. A slide that explains a question can stand behind it. This rule leads there: {"trigger": "incorrect", "target": "<id of the question>", "actions": [{"kind": "goToSlide", "index": <its number, counted from 0>}]}. read_deck tells the ids.
3. Other triggers: slideEnter, correct, validated, slideComplete, perfect, click. Other actions: setVar (name, op, value), nextSlide, show, hide (target). Conditions: {"kind": "var", "name", "cmp": "ge", "value"}.
4. The kinds of questions, with their members. The right order of a sorting is that of its items; a template names its blanks, or the words to choose from, as {{id}}.
${KINDS}`,
};
