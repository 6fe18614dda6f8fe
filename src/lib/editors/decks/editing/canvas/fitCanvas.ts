/** Pixels of the page, 0 where nothing says how much there is. */
interface Room {
  width: number;
  height: number;
}

interface Fitting {
  room: Room;
  zoom: number;
  /** Height over width. */
  aspect: number;
  /** For as long as nothing can be measured. */
  baseWidth?: number | undefined;
}

const MARGIN = 4;
const LEAST_WIDTH = 80;

/** How large a canvas stands on the page, and how many pixels it has there to each. */
export function fittedSize({ room, zoom, aspect, baseWidth = 960 }: Fitting, pixelRatio: number) {
  const wide = (room.width || baseWidth) - MARGIN;
  const high = room.height > 0 ? (room.height - MARGIN) / aspect : wide;
  const width = Math.max(LEAST_WIDTH, Math.round(Math.min(wide, high) * zoom));
  return { width, height: Math.round(width * aspect), ratio: Math.min(3, Math.max(1, pixelRatio)) };
}

/** Makes the canvas as large as it is to be; giving it a size clears it, so that happens only when it differs. */
export function fitCanvas(canvas: HTMLCanvasElement, fitting: Omit<Fitting, 'room'>): void {
  const room = roomOf(canvas);
  const { width, height, ratio } = fittedSize({ ...fitting, room }, window.devicePixelRatio || 1);
  const [wide, high] = [Math.round(width * ratio), Math.round(height * ratio)];
  if (canvas.width !== wide) canvas.width = wide;
  if (canvas.height !== high) canvas.height = high;
  canvas.style.width = `${width}px`;
  canvas.style.height = `${height}px`;
}

/** Canvas pixels to one of the page. */
export const pixelRatioOf = (canvas: HTMLCanvasElement) =>
  canvas.width / (parseFloat(canvas.style.width) || canvas.width || 1);

/** What scrolls the canvas has a size of its own; all others may be as large as the canvas makes them. */
export function scrollerOf(canvas: HTMLCanvasElement): HTMLElement | null {
  let element = canvas.parentElement;
  while (element && getComputedStyle(element).overflowX === 'visible')
    element = element.parentElement;
  return element === document.documentElement || element === document.body ? null : element;
}

function roomOf(canvas: HTMLCanvasElement): Room {
  const scroller = scrollerOf(canvas);
  if (!scroller)
    return { width: canvas.parentElement?.clientWidth || canvas.clientWidth, height: 0 };
  const { paddingLeft, paddingRight, paddingTop, paddingBottom } = getComputedStyle(scroller);
  const [across, down] = [
    parseFloat(paddingLeft) + parseFloat(paddingRight),
    parseFloat(paddingTop) + parseFloat(paddingBottom),
  ];
  return { width: scroller.clientWidth - across, height: scroller.clientHeight - down };
}
