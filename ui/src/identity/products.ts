import { DOVRANE_SYMBOL } from '../marks/productSymbol.ts';

/** A web application of the maker. */
export interface Product {
  id: string;
  /** What follows the product's name; the product itself has none. */
  sub: string | null;
  /** `DOVRANE_SYMBOL`, or the path of a line drawing on a grid of 24. */
  glyph: string;
}

/** A mark of another name: a symbol and a word. */
export interface Brand {
  id: string;
  brand: string;
  sub: string | null;
}

/** A right that the person has been given. */
export interface Grant {
  type: string;
  actions: readonly string[];
}

/** Which of the applications that are not for everybody the person can use. */
export type Reach = Readonly<Record<keyof typeof NEEDED, boolean>>;

/** The action that opens an application, and the type of grant that carries it. */
const NEEDED = {
  console: { type: 'realm', action: 'realm:manage' },
  office: { type: 'platform', action: 'platform:operate' },
} as const;

const APP: Product = { id: 'app', sub: null, glyph: DOVRANE_SYMBOL };

const PRODUCTS: readonly Product[] = [
  APP,
  {
    id: 'academy',
    sub: 'Academy',
    glyph:
      'M2.500 9.500L12 5L21.500 9.500L12 14ZM6.500 11.500V16.500C9.500 19 14.500 19 17.500 16.500V11.500M21.500 9.500V15',
  },
  {
    id: 'console',
    sub: 'Console',
    glyph: 'M5 6L11 12L5 18M13 18H20',
  },
  { id: 'office', sub: 'Office', glyph: 'M6 20V4H18V20M3 20H21M12 20V15' },
];

export function productById(id: string): Product | undefined {
  return PRODUCTS.find((product) => product.id === id);
}

export function productsFor(reach: Partial<Reach>): Product[] {
  return PRODUCTS.filter(({ id }) => !isGuarded(id) || reach[id] === true);
}

export function reachOf(grants: readonly Grant[]): Reach {
  const reaches = (id: keyof typeof NEEDED) =>
    grants.some(
      ({ type, actions }) => type === NEEDED[id].type && actions.includes(NEEDED[id].action),
    );
  return { console: reaches('console'), office: reaches('office') };
}

function isGuarded(id: string): id is keyof typeof NEEDED {
  return Object.hasOwn(NEEDED, id);
}
