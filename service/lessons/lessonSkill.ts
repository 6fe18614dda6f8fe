import { FLOW_BLOCKS, type FlowKind } from '@dovrane/engines/lessons/flow/blocks.ts';
import { membersInWords } from '@dovrane/engines/lessons/kinds/inWords.ts';
import { THEMES } from '@dovrane/engines/themes/themes.ts';
import type { Skill } from '../area/skill.ts';
import { words } from '../area/words.ts';

const BLOCKS = Object.entries<FlowKind>(FLOW_BLOCKS)
  .map(([type, { variants, members }]) => {
    const looks = variants ? ` [${variants.join(', ')}]` : '';
    return `- ${type}${looks}: ${membersInWords(members)}`;
  })
  .join('\n');

export const lessonSkill: Skill = {
  id: 'playedLesson',
  domain: 'production',
  version: '1.0',
  name: words('Leçon', 'Lesson', 'Lektion', 'Lezione', 'Lección', 'Lição'),
  description: words(
    'Écrit une leçon que l’on parcourt à l’écran, avec des images et des questions.',
    'Writes a lesson that people go through on the screen, with pictures and questions.',
    'Schreibt eine Lektion, die man am Bildschirm durchgeht, mit Bildern und Fragen.',
    'Scrive una lezione da seguire sullo schermo, con immagini e domande.',
    'Escribe una lección que se recorre en la pantalla, con imágenes y preguntas.',
    'Escreve uma lição para percorrer no ecrã, com imagens e perguntas.',
  ),
  use: words(
    'Quand vous demandez une leçon interactive, à suivre par soi-même.',
    'For learning on screen.',
    'Wenn Sie eine interaktive Lektion zum Selberlernen wünschen.',
    'Quando chiedi una lezione interattiva, da seguire in autonomia.',
    'Cuando pides una lección interactiva, para aprender por cuenta propia.',
    'Quando se pede uma lição interativa, para aprender sem ajuda.',
  ),
  tools: [
    'begin_lesson',
    'write_lesson_section',
    'read_lesson',
    'change_lesson',
    'suggest_in_lesson',
    'write',
    'web_search',
  ],
  text: `1. Find out who learns, and what they can do afterwards. Take facts from the sources that you were given or have found, and name these in a references block.
2. Make the pictures first, as files of the conversation, and name them by their paths. “alt” says what a picture shows, and never the answer to a question about it.
3. Begin the lesson, then write three to eight sections, one a call; all but the last with “more”. Each says one thing: something to look at or to guess, the explanation in short paragraphs, then a question about it. When a section is refused, mend what is named and send it again.
4. Questions ask for understanding, not for words of the text. Feedback says why. Wrong options are mistakes that people really make. Have two other kinds of checks at least that fit the subject, such as matching, sorting or fill_blank, and a quiz as the last section. The same quiz in the first one, as “pretest” with the same objectiveId as the “posttest”, shows learners how far they have come; give the questions of the posttest 5 points each, so that nobody fails by what they did not know before.
5. Where figures say more than words, show them as a chart. They are real, and a references block says whose they are.
6. Terms that learners may not know stand in the glossary. Read sections aloud only when the person asks for that.
7. In your answer, say in a sentence what the lesson holds and what the person should check. Do not repeat it.
8. A lesson that is there already may be open: people write in it at this moment. Read it, and change only what was asked for, block by block, by the ids that reading tells. Leave alone what somebody is writing.

Themes: ${Object.keys(THEMES).join(', ')}.

The blocks as {"type", "variant", "props"}, with their variants in brackets, the usual one first, and the members of “props”. Texts may hold **bold**, *italic*, \`code\` and [links](https://example.org). A fill_blank names its blanks in the text as {{id}}. The items of a sorting stand in the right order, or each names its category.
${BLOCKS}`,
};
