import { fetchBytes } from './fetchPicture.ts';

export interface Raster {
  /** A PNG file. */
  bytes: Uint8Array<ArrayBuffer>;
  width: number;
  height: number;
}

/** Of drawings that don't say how large they are. */
const USUAL = [600, 420] as const;

export async function rasterizeSvgUrl(address: string, width = 1600): Promise<Raster | undefined> {
  const drawing = await fetchBytes(address);
  return drawing && rasterizeSvg(new TextDecoder().decode(drawing), width);
}

/** Slides hold pixels, since few programs draw SVG files alike. */
export async function rasterizeSvg(svg: string, wanted: number): Promise<Raster | undefined> {
  const image = new Image();
  image.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(svg)}`;
  try {
    await image.decode();
  } catch {
    return undefined;
  }
  const own = [image.naturalWidth, image.naturalHeight] as const;
  const [naturalWidth, naturalHeight] = own[0] && own[1] ? own : USUAL;
  const width = Math.round(wanted);
  const height = Math.round((width * naturalHeight) / naturalWidth);
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (!context) return undefined;
  context.drawImage(image, 0, 0, width, height);
  const png = await canvas.convertToBlob({ type: 'image/png' });
  return { bytes: new Uint8Array(await png.arrayBuffer()), width, height };
}
