/** What the editor of lessons draws, by the names of Lucide; `tables/lessons.ts` holds them. */
export const LESSON_ICONS =
  `arrow-down arrow-up code ellipsis grip-vertical heading-2 heading-3 image info minus monitor notebook-pen
  pilcrow plus quote settings-2 smartphone sparkles tablet x`.split(/\s+/);
