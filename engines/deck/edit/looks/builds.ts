import type { XmlElement } from '../../../office/xmlNodes.ts';
import { P, partOf } from '../../read/names.ts';
import { newElement } from './newElement.ts';
import { childFor } from './putChild.ts';

/** Programs want each effect of a text listed by a number of its own, and nothing else there. */
export function writeBuilds(slide: XmlElement, timing: XmlElement): void {
  const effects = [...timing.all()].filter((one) => one.get('presetClass') !== undefined);
  const texts = new Set(
    [...slide.all()].filter(({ local }) => local === 'sp').map((shape) => idOf(shape)),
  );
  const made = effects.filter((effect) => !effect.origin);
  const groups = new Set(
    effects.flatMap((one) => (made.includes(one) ? [] : [groupOf(shapeOf(one), one)])),
  );
  for (const effect of made) {
    const shape = shapeOf(effect);
    if (!texts.has(shape)) continue;
    let number = 0;
    while (groups.has(`${shape} ${number}`)) number += 1;
    effect.set('grpId', `${number}`);
    groups.add(`${shape} ${number}`);
    const list = childFor(timing, P, 'bldLst');
    list.insert(newElement(`<p:bldP spid="${shape}" grpId="${number}" animBg="1"/>`));
  }
  const list = partOf(timing, 'bldLst');
  for (const build of list?.elements() ?? []) {
    if (!groups.has(groupOf(build.get('spid') ?? '', build))) list?.remove(build);
  }
  if (list?.elements().length === 0) timing.remove(list);
}

const groupOf = (shape: string, element: XmlElement) => `${shape} ${element.get('grpId') ?? 0}`;

const idOf = (shape: XmlElement): string =>
  partOf(partOf(shape, 'nvSpPr'), 'cNvPr')?.get('id') ?? '';

const shapeOf = (effect: XmlElement): string =>
  [...effect.all()].find(({ local }) => local === 'spTgt')?.get('spid') ?? '';
