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

/** What was done is quieter than what came of it: colour is left to states. */
const QUIET = 'text-texte-3';

/** Classes: the ink of a family's icon. */
export const FAMILY_INK: Readonly<Record<ToolFamily, string>> = {
  agents: QUIET,
  autre: QUIET,
  commande: QUIET,
  ecriture: QUIET,
  lecture: QUIET,
  media: QUIET,
  recherche: QUIET,
  taches: QUIET,
  web: QUIET,
};
