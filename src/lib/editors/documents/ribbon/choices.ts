/** What people choose from in the ribbon. */

/** The ids of styles as pages name them, with the keys of their labels. */
export const STYLES = [
  ['Normal', 'normal'],
  ['Title', 'title'],
  ['Subtitle', 'subtitle'],
  ['Heading1', 'heading1'],
  ['Heading2', 'heading2'],
  ['Heading3', 'heading3'],
  ['Heading4', 'heading4'],
  ['Quote', 'quote'],
] as const;

/** Dark enough to be read on paper. */
export const TEXT_COLOURS = [
  ['black', '000000'],
  ['grey', '595959'],
  ['red', 'c00000'],
  ['orange', 'b45309'],
  ['green', '1b7a3a'],
  ['blue', '1f5fbf'],
  ['purple', '7030a0'],
] as const;

/** The markers that office programs know, by the names that files give them. */
export const HIGHLIGHTS = [
  ['yellow', 'ffff00', 'yellow'],
  ['green', '00ff00', 'green'],
  ['turquoise', '00ffff', 'cyan'],
  ['pink', 'ff00ff', 'magenta'],
  ['grey', 'c0c0c0', 'lightGray'],
] as const;
