import { skillsHref } from '#lib/core/routes/knowledge.ts';
import type { Scenario } from '../area/scenario.ts';

/** In place of whatever belongs to a skill that the person has switched off. */
export const skillOff: Scenario = {
  name: 'skillOff',
  title: 'Says that a skill is switched off',
  aside: true,
  steps: [
    {
      does: 'say',
      words: {
        fr: `Je n’ai rien commencé : la compétence **{{skill}}** est désactivée. Réactivez-la sous [Compétences](${skillsHref()}), puis redemandez-moi.`,
        en: `I haven’t started: the skill **{{skill}}** is switched off. Switch it on under [Skills](${skillsHref()}), then ask me again.`,
        de: `Ich habe nicht angefangen: Die Fähigkeit **{{skill}}** ist ausgeschaltet. Schalten Sie sie unter [Fähigkeiten](${skillsHref()}) wieder ein und fragen Sie mich noch einmal.`,
        it: `Non ho iniziato: la competenza **{{skill}}** è disattivata. Riattivala in [Competenze](${skillsHref()}) e chiedimelo di nuovo.`,
        es: `No he empezado: la habilidad **{{skill}}** está desactivada. Actívala de nuevo en [Habilidades](${skillsHref()}) y pídemelo otra vez.`,
        pt: `Não comecei: a competência **{{skill}}** está desligada. Basta voltar a ligá-la em [Competências](${skillsHref()}) e repetir o pedido.`,
      },
    },
  ],
};
