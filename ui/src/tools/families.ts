import { HUE_INK } from '../glyphs/hues.ts';

/** What kind of work a tool does. */
export type ToolFamily =
  | 'agents'
  | 'autre'
  | 'commande'
  | 'ecriture'
  | 'lecture'
  | 'media'
  | 'recherche'
  | 'taches'
  | 'web';

/** Classes: the ink of a family's icon. */
export const FAMILY_INK: Readonly<Record<ToolFamily, string>> = {
  agents: HUE_INK.violet,
  autre: HUE_INK.neutre,
  commande: HUE_INK.ardoise,
  ecriture: HUE_INK.vert,
  lecture: HUE_INK.bleu,
  media: HUE_INK.rose,
  recherche: HUE_INK.ambre,
  taches: HUE_INK.orange,
  web: HUE_INK.sarcelle,
};
