/** Drawn for a name that names no icon. */
export const DEFAULT_ICON_NAME = 'circle-dot';

/** What people write in place of a name. */
export const SHORT_NAMES: Readonly<Record<string, string>> = {
  '✅': 'circle-check',
  '⚖': 'scale',
  '⚙': 'settings',
  '⚠': 'triangle-alert',
  '👁': 'eye',
  '📅': 'calendar',
  '📊': 'bar-chart',
  '📋': 'clipboard',
  '📐': 'ruler',
  '📝': 'pencil',
  '📱': 'smartphone',
  '🔍': 'search',
  '🔒': 'lock',
  '🔧': 'wrench',
  '🗑': 'trash',
  '🚫': 'ban',
  '🛡': 'shield',
  alert: 'circle-alert',
  chart: 'bar-chart',
  code: 'code',
  'file-text': 'file-text',
  filter: 'filter',
  gavel: 'gavel',
  toggle: 'toggle-left',
  warning: 'triangle-alert',
};

export const FONT_AWESOME_NAMES: Readonly<Record<string, string>> = {
  bolt: 'zap',
  'cart-shopping': 'shopping-cart',
  'chart-simple': 'bar-chart-3',
  'circle-info': 'info',
  'circle-question': 'circle-help',
  'circle-xmark': 'circle-x',
  comment: 'message-square',
  envelope: 'mail',
  'eye-slash': 'eye-off',
  fire: 'flame',
  'gauge-high': 'gauge',
  gear: 'settings',
  'hand-pointer': 'mouse-pointer-click',
  house: 'home',
  'list-check': 'list-checks',
  'location-dot': 'map-pin',
  'magnifying-glass': 'search',
  'paper-plane': 'send',
  pen: 'pencil',
  'puzzle-piece': 'puzzle',
  'triangle-exclamation': 'triangle-alert',
  xmark: 'x',
};

const STYLE_CLASS =
  /^fa-(solid|regular|light|thin|duotone|brands|sharp|fw|2xs|xs|sm|lg|xl|2xl|([2-9]|10)x)$/;

/** The name under which every set knows an icon, whatever an author called it. */
export function normalizeIconName(authored: string): string {
  const name = withoutClasses(authored.trim())
    .replaceAll('\uFE0F', '')
    .replace(/^lucide:/, '');
  const known = namedIn(SHORT_NAMES, name);
  return namedIn(FONT_AWESOME_NAMES, known);
}

/** "fa-solid fa-house fa-lg" is a house. */
function withoutClasses(name: string): string {
  const classes = name.split(/\s+/);
  if (!classes.every((one) => /^fa([srlbdt]?$|-)/.test(one))) return name;
  const [only, ...others] = classes.filter(
    (one) => one.startsWith('fa-') && !STYLE_CLASS.test(one),
  );
  return only === undefined || others.length > 0 ? name : only.slice('fa-'.length);
}

const namedIn = (names: Readonly<Record<string, string>>, name: string) =>
  (Object.hasOwn(names, name) ? names[name] : undefined) ?? name;

const PREFIXES: Readonly<Record<string, string>> = {
  lucide: 'lucide',
  fontawesome: 'fa6-solid',
  material: 'material-symbols',
  phosphor: 'ph',
  tabler: 'tabler',
};

/** What collections of icons call a family. */
export const iconSetPrefix = (family: string): string =>
  (Object.hasOwn(PREFIXES, family) ? PREFIXES[family] : undefined) ?? 'lucide';
