import type { XmlElement } from '../../../office/xmlNodes.ts';
import { elementsOf, numberOf, partOf } from '../names.ts';

/** More than any chart can show, so a file cannot ask for endless lists. */
const MOST_POINTS = 10_000;

/** The texts of all points. Files leave out those without a value; of several levels the first is the finest. */
export function pointsOf(element: XmlElement | undefined): string[] {
  const [source] = elementsOf(element);
  if (source?.local === 'v') return [source.text];
  const cache = elementsOf(source).find(({ local }) => local.endsWith('Cache')) ?? source;
  const points = elementsOf(partOf(cache, 'lvl') ?? cache).filter(({ local }) => local === 'pt');
  const count = numberOf(partOf(cache, 'ptCount')?.get('val')) ?? points.length;
  const texts = Array.from({ length: Math.min(Math.max(count, 0), MOST_POINTS) }, () => '');
  for (const [at, point] of points.entries()) {
    const index = numberOf(point.get('idx')) ?? at;
    if (index in texts) texts[index] = partOf(point, 'v')?.text ?? '';
  }
  return texts;
}

/** How a workbook shows the numbers. */
export function formatOf(source: XmlElement | undefined): string {
  const [numbers] = elementsOf(source);
  return partOf(partOf(numbers, 'numCache'), 'formatCode')?.text ?? '';
}
