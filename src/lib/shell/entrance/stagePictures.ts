import { SPRITES, type SpriteName } from '@dovrane/ui/mascot/sprites.ts';

/**
 * A picture is rows of cells: `#` is ink, `o` the product's colour, `-` a pale ink; a dot is nothing.
 * What the mascot makes has the mascot's own size, 12 by 12.
 */
export type Picture = readonly string[];

export const MADE = {
  page: [
    '.########...',
    '.#......##..',
    '.#.oooo.###.',
    '.#........#.',
    '.#.------.#.',
    '.#.------.#.',
    '.#.----...#.',
    '.#........#.',
    '.#.------.#.',
    '.#.---....#.',
    '.#........#.',
    '.##########.',
  ],
  chart: [
    '.........oo.',
    '.........oo.',
    '.........oo.',
    '......##.oo.',
    '......##.oo.',
    '......##.oo.',
    '...##.##.oo.',
    '...##.##.oo.',
    '--.##.##.oo.',
    '--.##.##.oo.',
    '--.##.##.oo.',
    '--.##.##.oo.',
  ],
  list: [
    '............',
    '..o.........',
    'o.o.#######.',
    '.o..........',
    '............',
    '..o.........',
    'o.o.#####...',
    '.o..........',
    '............',
    '---.........',
    '-.-.------..',
    '---.........',
  ],
  cards: [
    '...########.',
    '...#......#.',
    '.########.#.',
    '.#......#.#.',
    '.#.oooo.#.#.',
    '.#....o.#.#.',
    '.#..ooo.#.#.',
    '.#..o...#.#.',
    '.#......###.',
    '.#..o...#...',
    '.#......#...',
    '.########...',
  ],
} as const satisfies Record<string, Picture>;

export type MadeName = keyof typeof MADE;

export const COLUMNS = 30;
export const ROWS = 16;

const SIZE = 12;
const ABOVE = 2;

/** The mascot, and beside it the first rows of what it makes. */
export function makingPicture(pose: SpriteName, made: MadeName, rows = SIZE): Picture {
  return onGround(
    SPRITES[pose].map((left, row) => {
      const right = row < rows ? MADE[made][row] : '.'.repeat(SIZE);
      return `${left}..${right}`;
    }),
  );
}

export function alonePicture(pose: SpriteName): Picture {
  return onGround(SPRITES[pose]);
}

function onGround(figures: Picture): Picture {
  const width = figures[0]?.length ?? 0;
  const margin = '.'.repeat((COLUMNS - width) / 2);
  const blank = '.'.repeat(COLUMNS);
  return [
    ...Array<string>(ABOVE).fill(blank),
    ...figures.map((row) => margin + row + margin),
    `.${'-'.repeat(COLUMNS - 2)}.`,
    blank,
  ];
}
