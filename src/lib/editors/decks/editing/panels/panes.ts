import { chapter, design, properties, symbols, variable } from '@dovrane/ui/icons/editor.ts';
import { automation, image, play } from '@dovrane/ui/icons/roles.ts';

/** What can stand beside the slide, each with the groups that it gathers. */
export const PANES = [
  { pane: 'shape', label: 'ribShape', icon: properties, groups: ['shape'] },
  { pane: 'design', label: 'ribDesign', icon: design, groups: ['background', 'design'] },
  { pane: 'anim', label: 'pnlAnimations', icon: play, groups: ['transition', 'steps'] },
  { pane: 'chapters', label: 'pnlChapters', icon: chapter, groups: ['chapters'] },
  { pane: 'events', label: 'pnlEvents', icon: automation, groups: ['events'] },
  { pane: 'vars', label: 'pnlVariables', icon: variable, groups: ['vars'] },
  { pane: 'images', label: 'pnlFreeImages', icon: image, groups: ['images'] },
  { pane: 'icons', label: 'pnlIcons', icon: symbols, groups: ['icons'] },
] as const;

export type PaneGroup = (typeof PANES)[number]['groups'][number];
