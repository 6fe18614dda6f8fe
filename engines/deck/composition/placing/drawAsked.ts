import { blockText } from '../../../lessons/blocks/blockText.ts';
import type { BlockRecord, InteractiveKind } from '../../../lessons/kinds/blockKinds.ts';
import { digitsOf } from '../../read/colours.ts';
import type { CompositionColour } from '../objects.ts';
import { plainOf } from '../richText.ts';
import { solid } from './inks.ts';
import type { ObjectOf } from './drawForms.ts';
import { drawZones } from './drawMedia.ts';
import { drawTimer } from './drawWords.ts';
import { shapeXml, type Framed, type Sheet } from './sheet.ts';
import { textXml } from './texts.ts';

/** What people answer, turn, move, or wait for. */
export type AskingObject = ObjectOf<
  | 'timer'
  | 'flip_card'
  | 'true_false'
  | 'drag_drop'
  | 'open_question'
  | 'result'
  | 'drag_source'
  | 'drop_zone'
>;

type Asked = {
  [Kind in InteractiveKind]: { kind: Kind; members: Partial<BlockRecord<Kind>> };
}[InteractiveKind];

export function drawAsked(object: AskingObject, sheet: Sheet): string {
  if (object.type === 'timer' && !sheet.options.interactive) return drawTimer(object, sheet);
  if (object.type === 'drag_drop' && object.props.variant === 'place_on_image') {
    return drawOnPicture(object, sheet);
  }
  return carry(object, askedBy(object, sheet), sheet);
}

/** The shape that carries a block says what it asks, for wherever nobody can answer. */
function carry(place: Framed, { kind, members }: Asked, sheet: Sheet): string {
  const { paints, theme, canvas, options, key } = sheet;
  const said = Object.fromEntries(
    Object.entries(members).filter(([, value]) => value !== undefined),
  );
  const lines = blockText({ kind, ...said }).map((text, at) => ({
    runs: [{ text, bold: at === 0 }],
    level: 0,
  }));
  const letters = { size: canvas.h / 40, ink: paints.ink(undefined), font: theme.fonts.body };
  const shape = shapeXml(place, sheet, { text: textXml(lines, letters, place, sheet) });
  if (options.interactive) {
    const number = sheet.shapes.get(place.id) ?? 0;
    sheet.blocks.set(blockId(sheet, number), { link: `${key}/${number}`, kind, ...said });
  }
  return shape;
}

export const blockId = ({ key }: Pick<Sheet, 'key'>, shape: number): string => `b${key}-${shape}`;

function askedBy(object: AskingObject, sheet: Sheet): Asked {
  const digits = (colour: CompositionColour, usual: string) =>
    digitsOf(sheet.paints.ink(colour, usual).c);
  switch (object.type) {
    case 'timer': {
      const { duration, direction, color } = object.props;
      const members = {
        durationS: duration,
        countUp: direction === 'up',
        color: digits(color, 'text'),
      };
      return { kind: 'timer', members };
    }
    case 'flip_card': {
      const { front, back, frontLabel = '', backLabel = '' } = object.props;
      const members = { front: plainOf(front), back: plainOf(back), frontLabel, backLabel };
      return { kind: 'flipCard', members };
    }
    case 'true_false':
      return { kind: 'trueFalse', members: trueFalse(object) };
    case 'drag_drop':
      return sorted(object, sheet);
    case 'open_question': {
      const { question, placeholder = '', minLength, sampleAnswer = '' } = object.props;
      const members = { question: plainOf(question), placeholder, minLength, sampleAnswer };
      return { kind: 'openQuestion', members };
    }
    case 'result': {
      const { title = '', passingScore, passMessage = '', failMessage = '' } = object.props;
      const members = { title, passThreshold: passingScore, passMessage, failMessage };
      return { kind: 'result', members };
    }
    case 'drag_source': {
      const { payload, label = payload } = object.props;
      return { kind: 'draggable', members: { label, payload } };
    }
    case 'drop_zone': {
      const {
        label = '',
        acceptPayloads,
        dropOnce,
        highlightOnHover,
        variant,
        borderRadius,
      } = object.props;
      const borderColor = digits(object.props.borderColor, 'primary');
      const own = { label, acceptPayloads, dropOnce, highlightOnHover, variant, borderRadius };
      return { kind: 'dropZone', members: { ...own, borderColor } };
    }
  }
}

const repeated = ({
  points,
  allowRetry,
  maxAttempts = 0,
}: {
  points: number;
  allowRetry: boolean;
  maxAttempts?: number | undefined;
}) => ({ points, allowRetry, maxAttempts: Math.max(0, Math.trunc(maxAttempts)) });

/** Authors write what is said of a right answer and of a wrong one; blocks, what is said of each choice. */
function trueFalse({ props }: ObjectOf<'true_false'>) {
  const { statement, correct = false, trueFeedback: right = '', falseFeedback: wrong = '' } = props;
  const feedback = correct
    ? { trueFeedback: right, falseFeedback: wrong }
    : { trueFeedback: wrong, falseFeedback: right };
  return { statement: plainOf(statement), correct, ...feedback, ...repeated(props) };
}

function sorted({ id, props }: ObjectOf<'drag_drop'>, { tell }: Sheet): Asked {
  const { variant, correctOrder, feedback, sampleN } = props;
  if (sampleN !== undefined && sampleN < props.items.length) {
    tell(`"${id}" asks for all of its items, not for ${sampleN} by chance`);
  }
  const items = props.items.map((item) => ({ id: item.id, text: item.text, image: '', alt: '' }));
  const shared = {
    ...repeated(props),
    feedbackCorrect: feedback?.correct ?? '',
    feedbackIncorrect: feedback?.incorrect ?? '',
  };
  if (variant === 'order') {
    const place = (item: { id: string }) => correctOrder.indexOf(item.id) + 1 || Infinity;
    const inOrder = items.toSorted((one, other) => Math.sign(place(one) - place(other)) || 0);
    return { kind: 'sorting', members: { items: inOrder, ...shared } };
  }
  const categories =
    variant === 'categorize'
      ? props.categories.map(({ id, label, acceptIds }) => ({ id, label, acceptIds }))
      : props.dropZones.map(({ id, label, acceptId }, at) => {
          return { id, label: label || `${at + 1}`, acceptIds: [acceptId] };
        });
  return { kind: 'dragDrop', members: { items, categories, ...shared } };
}

/** The picture with the names of its places beside the question, which has these as its categories. */
function drawOnPicture(object: ObjectOf<'drag_drop'>, sheet: Sheet): string {
  const { x, y, w, h } = object;
  const isWide = w > h;
  const [half, gap] = [(isWide ? w : h) / 2, 24];
  const picture = isWide ? { x, y, w: half - gap, h } : { x, y, w, h: half - gap };
  const beside = isWide ? { x: x + half, y, w: half, h } : { x, y: y + half, w, h: half };
  const { paints, theme } = sheet;
  const ink = paints.ink(undefined, 'text-inverse');
  const letters = { size: 22, ink, font: theme.fonts.body, align: 'center', bold: true };
  const zones = drawZones(object, picture, sheet, (label, drawn) => ({
    ...drawn,
    fill: solid({ c: paints.ink(undefined, 'primary').c, a: 0.75 }),
    text: textXml(
      [{ runs: [{ text: label }], level: 0 }],
      letters,
      { w: 200, h: 60, anchor: 'middle' },
      sheet,
    ),
  }));
  return zones + carry({ ...object, ...beside }, askedBy(object, sheet), sheet);
}
