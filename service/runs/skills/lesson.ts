import type { Skill } from '../../area/skill.ts';

export const lessonSkill: Skill = {
  id: 'lesson',
  domain: 'production',
  version: '1.0',
  name: {
    fr: 'Plan de leçon',
    en: 'Lesson plan',
    de: 'Lektionsplan',
    it: 'Piano di lezione',
    es: 'Plan de clase',
    pt: 'Plano de aula',
  },
  description: {
    fr: 'Prépare le déroulé d’une leçon et une fiche de travail, à la mesure de la classe.',
    en: 'Plans a lesson and writes a worksheet for it, to suit the class.',
    de: 'Plant den Ablauf einer Lektion und schreibt ein Arbeitsblatt dazu, passend zur Klasse.',
    it: 'Prepara il piano di una lezione e una scheda di lavoro, su misura per la classe.',
    es: 'Prepara el plan de una clase y una hoja de trabajo, a la medida del grupo.',
    pt: 'Prepara o plano de uma aula e uma ficha de trabalho, à medida da turma.',
  },
  use: {
    fr: 'Quand vous préparez une leçon ou une fiche pour une classe.',
    en: 'For a class.',
    de: 'Wenn Sie eine Lektion oder ein Arbeitsblatt für eine Klasse vorbereiten.',
    it: 'Quando prepari una lezione o una scheda per una classe.',
    es: 'Cuando preparas una clase o una hoja de trabajo para un grupo.',
    pt: 'Quando se prepara uma aula ou uma ficha para uma turma.',
  },
  tools: [
    'memory_search',
    'knowledge_base_search',
    'ask_user_question',
    'todo_write',
    'write_document',
    'write',
  ],
  text: `1. Find out the age and the number of the pupils and how long the lesson is: from the request, your memories and the files of the project. Ask only for what you cannot find and what changes the plan; without a length, take 45 minutes.
2. Choose one question that carries the whole lesson, and one aim that can be observed: what the pupils can do afterwards.
3. Write the plan as a table: minutes, what happens, who works with whom. Begin with something to look at or to guess, let the pupils work for at least half of the time, and end with them explaining it to each other. The minutes must add up. Below it stands what to bring.
4. Write the worksheet as a file of its own, addressed to the pupils, in sentences that suit their age, with room for answers.
5. Take facts from the sources that you were given. Say which ones the teacher should check.
6. In your answer, name the two files and the one decision that is left to the teacher. Do not repeat the plan.`,
};
