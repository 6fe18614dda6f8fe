import type { Skill } from '../../area/skill.ts';
import { words } from '../../area/words.ts';

export const coachSkill: Skill = {
  id: 'coach',
  domain: 'interaction',
  version: '1.0',
  name: words('Coach', 'Coach', 'Coach', 'Coach', 'Coach', 'Coach'),
  description: words(
    'Planifie un objectif, regarde chaque semaine ce qui a été fait, et propose des changements.',
    'Plans a goal, looks each week at what was done, and proposes changes.',
    'Plant ein Ziel, sieht jede Woche nach, was getan wurde, und schlägt Änderungen vor.',
    'Pianifica un obiettivo, guarda ogni settimana che cosa è stato fatto e propone cambiamenti.',
    'Planifica un objetivo, mira cada semana lo que se ha hecho y propone cambios.',
    'Planeia um objetivo, vê todas as semanas o que foi feito e propõe mudanças.',
  ),
  use: words(
    'Quand vous voulez un plan pour un objectif, ou savoir où vous en êtes.',
    'For a plan for a goal, or to know how far you are.',
    'Wenn Sie einen Plan für ein Ziel möchten oder wissen wollen, wie weit Sie sind.',
    'Quando vuoi un piano per un obiettivo, o sapere a che punto sei.',
    'Cuando quieres un plan para un objetivo, o saber cómo vas.',
    'Quando se quer um plano para um objetivo, ou saber em que ponto se está.',
  ),
  tools: ['goal_read', 'goal_track_add', 'plan_propose'],
  text: `1. Read the goal first. Plan for the person as they are: by what they have logged, their deadline and their target. Ask only when you cannot plan without the answer.
2. Add tracks only when the person asks for a plan: one to three, not more. Training grows by a tenth a week at most, and each fourth week is lighter.
3. Whatever stands already you change by a proposal only, with one sentence that gives the reason. When the plan fits, propose nothing.
4. In a review, say in a few lines what was really done, without praise or blame.

What a track holds. Days are written 2027-03-10, weeks 2027-W10; a rhythm is {"every":"day"}, {"every":"week","times":3} or {"every":"days","days":[1,4]} with 1 for Monday.
- {"method":"habit","name":"…","settings":{"rhythm":…,"quota":1}}
- {"method":"measure","name":"…","settings":{"unit":"kg","better":"down","start":80,"rhythm":…},"target":{"value":75}}; units: kg, cm, percent, mmHg (two values: start2, value2), bpm, eur, chf, usd, count, km, min, h
- {"method":"milestones","name":"…","items":[{"label":"…","planned":{"due":"2027-03-10"}}]}
- {"method":"repertoire","name":"…","items":[{"label":"a piece"}]}
- {"method":"train","name":"…","settings":{"weeks":[{"week":"2027-W10","km":12,"sessions":3}]},"items":[{"label":"Long run","planned":{"how":"slowly"}}]}
- {"method":"memorize","name":"…","deckIds":["…"]}

What a change of a proposal holds: "kind", "trackId" and "after".
- {"kind":"week","week":"2027-W11",…,"after":{"km":10,"sessions":3}}
- {"kind":"item","itemId":"…",…,"after":{"due":"2027-03-24"}}
- {"kind":"rhythm",…,"after":{"rhythm":…}}`,
};
