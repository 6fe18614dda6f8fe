import { addressOf, type MediaRef } from '../media.ts';
import type { CompositionSlide } from '../readSlide.ts';
import { partOf, within, type ObjectOf } from './drawForms.ts';
import { partsOf, NO_FILL } from './inks.ts';
import { lineXml, readBorder, shadowXml } from './lines.ts';
import { addressXml, blipFillXml, groundXml, mediaXml, pictureXml } from './pictures.ts';
import {
  ownForm,
  pointsXml,
  preset,
  rounded,
  shapeXml,
  type Drawn,
  type Framed,
  type Sheet,
} from './sheet.ts';

const altOf = (media: MediaRef | undefined, usual: string) =>
  (typeof media === 'object' && media.alt) || usual;

/** Where a picture is, and what it shows. An empty text is none, whatever stands beside it. */
const pictureIn = ({ props }: ObjectOf<'image'>) => ({
  address: props.image === undefined ? (props.src ?? props.url ?? '') : addressOf(props.image),
  alt: altOf(props.image, props.alt),
  fit: props.objectFit,
});

export function drawImage(object: ObjectOf<'image'>, sheet: Sheet): string {
  const { borderRadius, border, shadow, filter } = object.props;
  const { unit, paints } = sheet;
  const edge = readBorder(border);
  if (filter && filter !== 'none')
    sheet.tell(`filter "${filter}" is not there: the picture is as it was`);
  return pictureXml(within(object, edge?.width ?? 0), pictureIn(object), sheet, {
    form: rounded(borderRadius, object),
    line: edge ? lineXml(edge, unit, paints) : '',
    effects: shadowXml(shadow, unit, paints),
  });
}

/** Draws the picture of another object, cut to a form. */
export function drawClip(
  object: ObjectOf<'clip_shape'>,
  sheet: Sheet,
  draw: (target: string) => string,
) {
  const target = sheet.objects.find(({ id }) => id === object.props.targetId);
  if (target?.type !== 'image') {
    if (target) sheet.tell(`only pictures can be cut to a form: "${target.id}" is whole`);
    return target ? draw(target.id) : '';
  }
  const { place, form } = cutOf(object, sheet);
  return pictureXml({ ...object, ...place }, pictureIn(target), sheet, { form });
}

function cutOf(
  object: ObjectOf<'clip_shape'>,
  sheet: Sheet,
): { place: Partial<Framed>; form: string } {
  const { shape = '', borderRadius, customPath = '' } = object.props;
  const { x, y, w, h } = object;
  const side = Math.min(w, h);
  const circle = {
    place: { x: x + (w - side) / 2, y: y + (h - side) / 2, w: side, h: side },
    form: preset('ellipse'),
  };
  const forms: Readonly<Record<string, ReturnType<typeof cutOf>>> = {
    circle,
    ellipse: { place: { y: y + 0.1 * h, h: 0.8 * h }, form: preset('ellipse') },
    rectangle: { place: {}, form: rounded(borderRadius, object) },
    triangle: { place: {}, form: preset('triangle') },
    hexagon: {
      place: {},
      form: polygon('25% 0%,75% 0%,100% 50%,75% 100%,25% 100%,0% 50%', object),
    },
    star: { place: {}, form: preset('star5') },
  };
  if (shape !== 'custom') return forms[shape] ?? { place: {}, form: preset('rect') };
  const [, corners] = /^polygon\((.*)\)$/s.exec(customPath.trim()) ?? [];
  if (corners !== undefined) return { place: {}, form: polygon(corners, object) };
  if (customPath)
    sheet.tell(`the form "${customPath}" cannot be read: the picture is cut to a circle`);
  return circle;
}

/** Its corners in percent of the box. */
function polygon(corners: string, { w, h }: Framed): string {
  const points = partsOf(corners).map((corner) => {
    const [x = 0, y = 0] = corner.split(/\s+/).map((one) => Number.parseFloat(one) || 0);
    return [(x * w) / 100, (y * h) / 100] as const;
  });
  const [first = [0, 0] as const, ...others] = points;
  const steps =
    pointsXml('moveTo', first) + others.map((point) => pointsXml('lnTo', point)).join('');
  return ownForm(w, h, `${steps}<a:close/>`, true);
}

export function drawFilm(object: ObjectOf<'video' | 'audio'>, sheet: Sheet): string {
  const [kind, media] =
    object.type === 'video'
      ? (['video', object.props.video] as const)
      : (['audio', object.props.audio] as const);
  const address = addressOf(media);
  const alt = altOf(media, object.id);
  if (address === '') return pictureXml(object, { address, alt, fit: 'cover' }, sheet);
  return mediaXml(object, { kind, address, alt }, sheet);
}

export function drawEmbed(object: ObjectOf<'embed'>, sheet: Sheet): string {
  const { url, border, borderRadius } = object.props;
  const { unit, paints } = sheet;
  sheet.tell(`a frame cannot be shown within a slide: a button leads to "${url}"`);
  const line = lineXml(readBorder(border), unit, paints);
  return addressXml(object, url, sheet, { form: rounded(borderRadius ?? 12, object), line });
}

type Ground = NonNullable<CompositionSlide['background']> | ObjectOf<'background'>['props'];

const FALLBACK =
  'linear-gradient(135deg, var(--dv-old-primary-dark), var(--dv-old-primary) 52%, var(--dv-old-secondary))';

/** What a slide stands on: the last that was said of it. Films and tints are shapes behind all others. */
export function drawGround(
  { background, objects }: Pick<CompositionSlide, 'background' | 'objects'>,
  sheet: Sheet,
): { ground: string; behind: string } {
  const laid = objects.flatMap((one) => (one.type === 'background' ? one.props : []));
  const ground: Ground | undefined = laid.at(-1) ?? background;
  if (!ground) return { ground: '', behind: '' };
  const { canvas, paints } = sheet;
  const whole = { x: 0, y: 0, ...canvas, locked: true };
  const film = ground.variant === 'video' ? addressOf(ground.video) : '';
  const behind = [
    film &&
      mediaXml(
        { id: 'background film', ...whole },
        { kind: 'video', address: film, alt: '' },
        sheet,
      ),
    ground.overlay &&
      shapeXml({ id: 'background tint', ...whole }, sheet, {
        fill: paints.fill(ground.overlay, canvas),
      }),
  ];
  return { ground: groundXml(groundFill(ground, sheet)), behind: behind.filter(Boolean).join('') };
}

function groundFill(ground: Ground, sheet: Sheet): string {
  const { canvas, paints, unit } = sheet;
  const { variant, color, gradient, image, objectFit } = ground;
  const shown = (address: string, tile = '') =>
    blipFillXml(address, { fit: objectFit, ...canvas }, sheet, { tile });
  switch (variant) {
    case 'solid':
      return paints.fill(color, canvas, 'bg');
    case 'gradient':
      return paints.fill(gradient, canvas);
    case 'image':
      return image === undefined
        ? NO_FILL
        : (shown(addressOf(image)) ?? paints.fill(FALLBACK, canvas));
    case 'pattern': {
      const pattern = 'pattern' in ground ? ground.pattern : undefined;
      // Pixels of the canvas are smaller than those that office programs count with.
      const scale = Math.round((unit / 9525) * 100_000);
      const tile = `<a:tile tx="0" ty="0" sx="${scale}" sy="${scale}" flip="none" algn="tl"/>`;
      return (typeof pattern === 'string' && shown(pattern, tile)) || NO_FILL;
    }
    default:
      return NO_FILL;
  }
}

/** A picture with a name in each of its places. */
export function drawZones(
  object: ObjectOf<'drag_drop'>,
  place: Omit<Framed, 'id'>,
  sheet: Sheet,
  write: (label: string, drawn: Drawn) => Drawn,
): string {
  const { backgroundImage, dropZones } = object.props;
  const picture = {
    address: addressOf(backgroundImage),
    alt: altOf(backgroundImage, ''),
    fit: 'fill',
  };
  const zones = dropZones.map(({ x, y, w, h, label }, at) => {
    const share = (part: number, length: number) => (part * length) / 100;
    const zone = partOf(object, `zone ${at + 1}`, {
      x: place.x + share(x, place.w),
      y: place.y + share(y, place.h),
      w: share(w, place.w),
      h: share(h, place.h),
    });
    return shapeXml(zone, sheet, write(label || `${at + 1}`, { form: rounded(8, zone) }));
  });
  return pictureXml({ ...place, id: `${object.id} picture` }, picture, sheet) + zones.join('');
}
