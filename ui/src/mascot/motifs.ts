import type { IconDefinition } from '../icons/definition.ts';

export type Motif = keyof typeof MOTIFS;

/** Line drawings of places that can be empty, on a canvas of 200 by 120. */
export const MOTIFS = {
  folder: [
    'M66 90V42Q66 36 72 36H90L97 44H128Q134 44 134 50V90Q134 95 129 95H71Q66 95 66 90Z',
    'M66 56H134',
  ],
  inbox: [
    'M64 70L76 38H124L136 70V90Q136 95 131 95H69Q64 95 64 90Z',
    'M64 70H84L89 80H111L116 70H136',
  ],
  sent: ['M62 62L138 34L114 98L96 76Z', 'M96 76L138 34', 'M96 76L94 94L105 87'],
  trash: [
    'M74 46H126L121 92Q120.500 96 116 96H84Q79.500 96 79 92Z',
    'M68 46H132M90 46V38H110V46',
    'M92 58L93.500 84M108 58L106.500 84',
  ],
  search: ['M96 36A23 23 0 1 1 96 82A23 23 0 1 1 96 36Z', 'M113 76L132 95'],
  cloud: ['M78 90A17 17 0 0 1 76 56A25 25 0 0 1 123 52A19.500 19.500 0 0 1 124 90Z'],
} as const;

const OF_ICON: Record<string, Motif> = {
  folder: 'folder',
  inbox: 'inbox',
  'paper-plane': 'sent',
  trash: 'trash',
  'magnifying-glass': 'search',
  cloud: 'cloud',
  'dv-cloud-x': 'cloud',
};

/** The drawing that says the same as an icon, if there is one. */
export function motifOf(icon: IconDefinition): Motif | undefined {
  return OF_ICON[icon.iconName];
}
