import type { Skill } from '../area/skill.ts';

export const presentationSkill: Skill = {
  id: 'presentation',
  domain: 'production',
  version: '1.0',
  name: {
    fr: 'Présentation',
    en: 'Presentation',
    de: 'Präsentation',
    it: 'Presentazione',
    es: 'Presentación',
    pt: 'Apresentação',
  },
  description: {
    fr: 'Prépare des diapositives que l’on suit d’un coup d’œil, avec des notes pour la personne qui parle.',
    en: 'Prepares slides that are understood at a glance, with notes for the speaker.',
    de: 'Bereitet Folien vor, die man auf einen Blick versteht, mit Notizen für alle, die vortragen.',
    it: 'Prepara diapositive che si capiscono a colpo d’occhio, con note per chi parla.',
    es: 'Prepara diapositivas que se entienden de un vistazo, con notas para quien habla.',
    pt: 'Prepara diapositivos que se percebem num relance, com notas para quem fala.',
  },
  use: {
    fr: 'Quand vous demandez une présentation ou des diapositives.',
    en: 'For slides.',
    de: 'Wenn Sie eine Präsentation oder Folien wünschen.',
    it: 'Quando chiedi una presentazione o delle diapositive.',
    es: 'Cuando pides una presentación o unas diapositivas.',
    pt: 'Quando se pede uma apresentação ou diapositivos.',
  },
  tools: ['write_presentation', 'write', 'draw_chart', 'web_search'],
  text: `1. Find out who listens, how long the talk is, and what they should know or do afterwards: from the request, your memories and the files. Ask only for what changes the talk. Plan one slide for one to two minutes.
2. Begin with a title slide. In a talk of more than eight slides, follow it with an overview whose points link to the sections.
3. Each slide says one thing, and its title says it in a short sentence: “Half of the water comes from the lake”, not “Water”. Three to five points of at most ten words. What needs whole sentences belongs into the notes.
4. Show numbers as a chart when they are compared, and as a table when they are looked up. Name the unit. Use only figures that you were given or have found, and name their source in the notes.
5. Let points enter one by one only where the speaker explains each of them.
6. Write notes as the speaker would say it, with the link to the next slide.
7. Take this way for talks. When the person wants a look of its own, a film, or something to answer and try on the slides, the skill “Designed slides” says how.
8. End with what happens next. In your answer, say in a sentence what the presentation holds and what the person should check. Do not repeat the slides.`,
};
