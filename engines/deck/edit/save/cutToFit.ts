import type { OfficePackage } from '../../../office/officePackage.ts';
import { sniffImage } from '../../../office/sniffImage.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { numberOf, partOf } from '../../read/names.ts';
import { cropToFit, dropFit, fitOf } from '../../read/pictureFit.ts';
import { newElement } from '../looks/newElement.ts';

/** Other programs know no picture that fits its box by itself: once its bytes are there, its sides are cut for them. */
export function cutToFit(blip: XmlElement, bytes: Uint8Array, saved: OfficePackage): void {
  const [fit, holder, size] = [fitOf(blip), blip.parent, sniffImage(bytes)];
  const room = holder && roomOf(holder, saved);
  if (!fit || !holder || !size || !room) return;
  dropFit(blip);
  const crop = cropToFit(size, room, fit);
  const [next] = holder.elements().slice(holder.elements().indexOf(blip) + 1);
  if (crop) holder.insert(newElement(crop), next);
}

/** Of the picture that it stands in, or of the slide. */
function roomOf(holder: XmlElement, saved: OfficePackage): { w: number; h: number } | undefined {
  const own = partOf(partOf(partOf(holder.parent, 'spPr'), 'xfrm'), 'ext');
  const slide = partOf(saved.xml(saved.related('officeDocument') ?? ''), 'sldSz');
  const [w, h] = ['cx', 'cy'].map((name) => numberOf((own ?? slide)?.get(name)) ?? 0);
  return w && h ? { w, h } : undefined;
}
