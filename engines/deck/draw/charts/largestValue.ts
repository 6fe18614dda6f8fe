import type { SceneChart } from '../../scene.ts';

/** What all its values are measured by, so that series can be compared and labels stand above the highest. */
export const largestValue = ({ series }: SceneChart): number =>
  1.1 * Math.max(0, ...series.flatMap(({ vals }) => vals.filter(Number.isFinite))) || 1;
