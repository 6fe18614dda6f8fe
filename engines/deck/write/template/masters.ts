import { NAMESPACES, shapeTree } from '../deckParts.ts';
import { TITLE, WHOLE } from '../places.ts';
import { FEET, filled } from './layouts.ts';
import { INDENT, POINT_SIZES, TITLE_SIZE } from './sizes.ts';
import { solid } from './theme.ts';

const COLOUR_MAP =
  '<p:clrMap bg1="lt1" tx1="dk1" bg2="lt2" tx2="dk2" accent1="accent1" accent2="accent2" accent3="accent3" accent4="accent4" accent5="accent5" accent6="accent6" hlink="hlink" folHlink="folHlink"/>';

const GROUND = `<p:bg><p:bgPr>${solid('bg1')}<a:effectLst/></p:bgPr></p:bg>`;

const letters = (size: number, colour: string, font: 'mj' | 'mn', more = '') =>
  `<a:defRPr sz="${size}"${more} kern="1200">${solid(colour)}<a:latin typeface="+${font}-lt"/><a:ea typeface="+${font}-ea"/><a:cs typeface="+${font}-cs"/></a:defRPr>`;

const points = POINT_SIZES.whole
  .map(
    (size, at) =>
      `<a:lvl${at + 1}pPr marL="${(at + 1) * INDENT}" indent="-${INDENT}" algn="l" rtl="0"><a:lnSpc><a:spcPct val="100000"/></a:lnSpc><a:spcBef><a:spcPts val="${at === 0 ? 1400 : 600}"/></a:spcBef><a:buClr><a:schemeClr val="accent2"/></a:buClr><a:buFont typeface="Arial"/><a:buChar char="${at % 2 === 0 ? '•' : '–'}"/>${letters(size, 'tx1', 'mn')}</a:lvl${at + 1}pPr>`,
  )
  .join('');

/** Each of the nine levels that the format has stands in half an inch further. */
const usual = Array.from(
  { length: 9 },
  (_, at) =>
    `<a:lvl${at + 1}pPr marL="${at * 457_200}" algn="l" rtl="0">${letters(1800, 'tx1', 'mn')}</a:lvl${at + 1}pPr>`,
).join('');
export const USUAL_TEXT = `<p:defaultTextStyle>${usual}</p:defaultTextStyle>`;

const STYLES = `<p:txStyles><p:titleStyle><a:lvl1pPr algn="l" rtl="0"><a:lnSpc><a:spcPct val="90000"/></a:lnSpc><a:spcBef><a:spcPct val="0"/></a:spcBef><a:buNone/>${letters(TITLE_SIZE, 'tx2', 'mj', ' b="1"')}</a:lvl1pPr></p:titleStyle><p:bodyStyle>${points}</p:bodyStyle><p:otherStyle>${usual}</p:otherStyle></p:txStyles>`;

/** The master of all slides; `ids` are its relationships to the layouts. */
export function masterXml(ids: readonly string[]): string {
  const tree = shapeTree(
    filled({ id: 2, name: 'Title', as: 'type="title"', place: TITLE, anchor: 'b' }) +
      filled({ id: 3, name: 'Text', as: 'type="body" idx="1"', place: WHOLE }) +
      FEET,
    GROUND,
  );
  const layouts = ids.map((id, at) => `<p:sldLayoutId id="${FIRST_LAYOUT + at}" r:id="${id}"/>`);
  return `<p:sldMaster ${NAMESPACES}>${tree}${COLOUR_MAP}<p:sldLayoutIdLst>${layouts.join('')}</p:sldLayoutIdLst>${STYLES}</p:sldMaster>`;
}

/** Masters and layouts are numbered in one row, which begins here. */
export const MASTER_ID = 2_147_483_648;
const FIRST_LAYOUT = MASTER_ID + 1;

/** A sheet with the slide above and what the speaker says below. */
export const NOTES_SIZE = { width: 6_858_000, height: 9_144_000 };

const PICTURE = `<p:sp><p:nvSpPr><p:cNvPr id="2" name="Slide"/><p:cNvSpPr><a:spLocks noGrp="1" noRot="1" noChangeAspect="1"/></p:cNvSpPr><p:nvPr><p:ph type="sldImg" idx="2"/></p:nvPr></p:nvSpPr><p:spPr><a:xfrm><a:off x="685800" y="685800"/><a:ext cx="5486400" cy="3086100"/></a:xfrm><a:prstGeom prst="rect"><a:avLst/></a:prstGeom><a:ln w="9525">${solid('tx1')}</a:ln></p:spPr></p:sp>`;

export const NOTES_MASTER = `<p:notesMaster ${NAMESPACES}>${shapeTree(
  PICTURE +
    filled({
      id: 3,
      name: 'Notes',
      as: 'type="body" sz="quarter" idx="1"',
      place: { x: 685_800, y: 4_114_800, w: 5_486_400, h: 4_343_400 },
    }),
  GROUND,
)}${COLOUR_MAP}<p:notesStyle><a:lvl1pPr marL="0" algn="l" rtl="0">${letters(1200, 'tx1', 'mn')}</a:lvl1pPr></p:notesStyle></p:notesMaster>`;
