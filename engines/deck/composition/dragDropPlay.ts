import type { CompositionObject } from './objects.ts';

type DragDropProps = Extract<CompositionObject, { type: 'drag_drop' }>['props'];
type Item = DragDropProps['items'][number];

/** What somebody plays with: the drawn items, and what is asked of them. */
export interface DragDropPlay {
  variant: DragDropProps['variant'];
  items: Item[];
  categories: DragDropProps['categories'];
  correctOrder: string[];
  dropZones: DragDropProps['dropZones'];
}

/** Where the items are: in which category or zone, and in what order. */
export interface DragDropAnswer {
  places: Readonly<Record<string, string>>;
  order: readonly string[];
}

/** Some of a list, in its order. With a test, at least one of them passes it. */
export function sampleItems<One>(
  list: readonly One[] | undefined,
  count: number | undefined,
  passes?: (one: One) => boolean,
): One[] {
  const all = Array.isArray(list) ? list : [];
  if (count === undefined || !Number.isFinite(count) || count <= 0 || count >= all.length) {
    return [...all];
  }
  const rest = all.map((_, at) => at);
  const take = (from: readonly number[]) => {
    const at = from[Math.floor(Math.random() * from.length)];
    return at === undefined ? [] : rest.splice(rest.indexOf(at), 1);
  };
  const taken = passes ? take(rest.filter((at) => all.slice(at, at + 1).some(passes))) : [];
  while (taken.length < Math.floor(count) && rest.length > 0) taken.push(...take(rest));
  return taken.toSorted((a, b) => a - b).flatMap((at) => all.slice(at, at + 1));
}

/** Whatever is asked about items that were not drawn is left out. */
export function drawPlay(props: DragDropProps): DragDropPlay {
  const items = sampleItems(firstOfEach(props.items), props.sampleN);
  const isDrawn = (id: string) => items.some((item) => item.id === id);
  return {
    variant: props.variant,
    items,
    categories: firstOfEach(props.categories).map((category) => ({
      ...category,
      acceptIds: category.acceptIds.filter(isDrawn),
    })),
    correctOrder: props.correctOrder.filter(isDrawn),
    dropZones: firstOfEach(props.dropZones).filter(({ acceptId }) => isDrawn(acceptId)),
  };
}

/** Answers go by ids, so of several with the same one only the first can be played with. */
const firstOfEach = <One extends { id: string }>(list: readonly One[]): One[] =>
  list.filter(({ id }, at) => list.findIndex((one) => one.id === id) === at);

export interface DragDropResult {
  correct: number;
  total: number;
  right: boolean;
  /** What was given and what was asked for, as records of learning write it. */
  learnerResponse: string;
  correctResponse: string;
}

export function judgeDragDrop(
  play: DragDropPlay,
  { places, order }: DragDropAnswer,
): DragDropResult {
  const { variant, correctOrder, items } = play;
  const wanted =
    variant === 'order'
      ? correctOrder
      : variant === 'categorize'
        ? play.categories.flatMap(({ id, acceptIds }) => acceptIds.map((item) => `${item}.${id}`))
        : play.dropZones.map(({ id, acceptId }) => `${acceptId}.${id}`);
  const given =
    variant === 'order'
      ? order
      : items.flatMap(({ id }) => (places[id] === undefined ? [] : `${id}.${places[id]}`));
  const correct = wanted.filter((one, at) =>
    variant === 'order' ? order[at] === one : given.includes(one),
  ).length;
  return {
    correct,
    total: wanted.length,
    right: correct === wanted.length,
    learnerResponse: given.join('[,]'),
    correctResponse: wanted.join('[,]'),
  };
}

/** Part of the points, to the nearest whole one. */
export const pointsFor = ({ correct, total }: DragDropResult, points: number): number =>
  total === 0 ? 0 : Math.round((correct / total) * points);
