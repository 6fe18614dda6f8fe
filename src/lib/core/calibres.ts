/** How capable the model of an agent is, the smallest first. */
export const CALIBRES = ['nano', 'flash', 'max'] as const;
export type Calibre = (typeof CALIBRES)[number];

/** The name by which the service and the profile know the model of a tier. */
export function calibreModelName<Tier extends Calibre>(tier: Tier) {
  return `dovrane-${tier}` as const;
}
