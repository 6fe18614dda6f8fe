import type { Icon } from './iconSets.ts';

/** A square with the icon in its middle. */
export function squareAround({ width, height }: Pick<Icon, 'width' | 'height'>): string {
  const side = Math.max(width, height);
  return [(width - side) / 2, (height - side) / 2, side, side].join(' ');
}

/** The icon as a file of its own. */
export const iconFile = (icon: Icon, colour: string, side: number): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}" viewBox="${squareAround(icon)}" color="${colour}">${icon.body}</svg>`;
