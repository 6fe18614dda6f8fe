import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneShape } from '../scene.ts';
import { readBlip, readCrop } from './blip.ts';
import type { SlideContext } from './context.ts';
import { readForm } from './form.ts';
import { R } from '../../office/names.ts';
import { elementsOf, partOf } from './names.ts';
import { nearest } from './nearest.ts';
import { placeOf, readFrame } from './place.ts';
import { filledBy, namesOf } from './placeholders.ts';
import { readLook } from './shapeLook.ts';
import { readNames, type Surroundings } from './surroundings.ts';

/** A picture, which may stand for a film or a sound. */
export function readPicture(picture: XmlElement, around: Surroundings): SceneShape {
  const { context, space, fills } = around;
  const properties = [picture, ...filledBy(picture, context)].map((one) => partOf(one, 'spPr'));
  const frame = nearest(properties, (one) => readFrame(partOf(one, 'xfrm')));
  const form = nearest(properties, (one) => readForm(one, frame?.w ?? 0, frame?.h ?? 0));
  const shown = elementsOf(picture).find(({ local }) => local === 'blipFill');
  const { img, a, recolour, fit } = readBlip(shown, context);
  const crop = readCrop(shown);
  const media = mediaOf(picture, context);
  const names = readNames(picture, around);
  return {
    ...names,
    ...(frame && placeOf(space(frame))),
    ...(form ?? { geom: 'rect' }),
    ...readLook(picture, properties, context, fills),
    ...(img !== undefined && { img }),
    ...(crop && { crop }),
    ...(fit && { fit }),
    ...(a !== undefined && { ia: a }),
    ...(recolour && { recolour }),
    ...(media && { media }),
    // It lies outside the file, or got lost.
    ...(img === undefined && !media && { unsupported: names.name ?? '' }),
  };
}

const KINDS: Readonly<Record<string, 'audio' | 'video'>> = {
  videoFile: 'video',
  quickTimeFile: 'video',
  audioFile: 'audio',
  wavAudioFile: 'audio',
};

function mediaOf(picture: XmlElement, context: SlideContext): SceneShape['media'] {
  const properties = partOf(namesOf(picture), 'nvPr');
  const named = properties?.elements().find(({ local }) => KINDS[local] !== undefined);
  const kind = KINDS[named?.local ?? ''];
  if (!properties || !named || !kind) return undefined;
  // Newer programs keep the film in the file and name it a second time, in an extension.
  const embedded = [...properties.all()].find(({ local }) => local === 'media');
  const file =
    context.picture(embedded?.get('embed', R)) ??
    context.picture(named.get('link', R) ?? named.get('embed', R));
  return file === undefined ? undefined : { kind, file };
}
