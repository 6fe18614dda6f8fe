import { escapeAttribute } from '../../../office/xmlEscapes.ts';
import { luminance } from '../../draw/colours.ts';
import { colourOf } from '../../read/colours.ts';
import { CHART } from '../../../office/names.ts';
import type { Place } from '../../scene.ts';
import { transform } from '../../write/places.ts';
import { solid } from '../../write/template/theme.ts';
import { TABLE } from '../../write/writeTable.ts';

/** What each new shape needs. Places are whole numbers, other parts are named by relationships or what stands in their place. */
export interface NewShape {
  id: number;
  /** As people read it in a list of objects. */
  name: string;
  place: Place;
}

const names = ({ id, name }: NewShape, more = '') =>
  `<p:cNvPr id="${id}" name="${escapeAttribute(name)}"${more}/>`;
const RECTANGLE = '<a:prstGeom prst="rect"><a:avLst/></a:prstGeom>';

/** One that is typed into, as high as its text. Where it `isReversed`, letters have the colour of the design's ground. */
export const newTextBox = ({
  isReversed = false,
  ...shape
}: NewShape & { isReversed?: boolean }) => {
  const ink = isReversed ? '<a:solidFill><a:schemeClr val="bg1"/></a:solidFill>' : '';
  return `<p:sp><p:nvSpPr>${names(shape)}<p:cNvSpPr txBox="1"/><p:nvPr/></p:nvSpPr><p:spPr>${transform(shape.place)}${RECTANGLE}<a:noFill/></p:spPr><p:txBody><a:bodyPr wrap="square" rtlCol="0"><a:spAutoFit/></a:bodyPr><a:lstStyle/><a:p><a:endParaRPr>${ink}</a:endParaRPr></a:p></p:txBody></p:sp>`;
};

interface NewForm extends NewShape {
  /** A preset form. */
  form: string;
  /** Six digits; "" for that of the theme. */
  fill: string;
}

/** Lines join two points and hold no text. */
const isLine = (form: string) => form === 'line' || form.includes('Connector');

export const newForm = (shape: NewForm): string =>
  isLine(shape.form) ? newLine(shape) : newArea(shape);

function newArea({ form, fill, ...shape }: NewForm): string {
  const colour = colourOf(fill);
  const own = colour ? `<a:solidFill><a:srgbClr val="${fill.toUpperCase()}"/></a:solidFill>` : '';
  // On a colour of its own, the theme's letters could not be read everywhere.
  const ink = colour
    ? `<a:srgbClr val="${luminance(colour) > LIGHT ? '000000' : 'FFFFFF'}"/>`
    : '<a:schemeClr val="lt1"/>';
  return `<p:sp><p:nvSpPr>${names(shape)}<p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr>${transform(shape.place)}${geometry(form)}${own}</p:spPr>${style({ line: 0, fill: 1, ink })}<p:txBody><a:bodyPr rtlCol="0" anchor="ctr"/><a:lstStyle/><a:p><a:pPr algn="ctr"/><a:endParaRPr/></a:p></p:txBody></p:sp>`;
}

const LIGHT = 0.6;

function newLine({ form, fill, ...shape }: NewForm): string {
  const colour = colourOf(fill)
    ? `<a:solidFill><a:srgbClr val="${fill.toUpperCase()}"/></a:solidFill>`
    : '';
  // Programs call the straight connector an arrow.
  const end = form === 'straightConnector1' ? '<a:tailEnd type="triangle"/>' : '';
  const line = colour || end ? `<a:ln>${colour}${end}</a:ln>` : '';
  return `<p:cxnSp><p:nvCxnSpPr>${names(shape)}<p:cNvCxnSpPr/><p:nvPr/></p:nvCxnSpPr><p:spPr>${transform(shape.place)}${geometry(form)}${line}</p:spPr>${style({ line: 2, fill: 0, ink: '<a:schemeClr val="tx1"/>' })}</p:cxnSp>`;
}

const geometry = (form: string) =>
  `<a:prstGeom prst="${escapeAttribute(form)}"><a:avLst/></a:prstGeom>`;

/** Which of the theme's lines and fills it has, in the first accent. */
function style({ line, fill, ink }: { line: number; fill: number; ink: string }): string {
  const accent = '<a:schemeClr val="accent1"/>';
  return `<p:style><a:lnRef idx="${line}">${accent}</a:lnRef><a:fillRef idx="${fill}">${accent}</a:fillRef><a:effectRef idx="0">${accent}</a:effectRef><a:fontRef idx="minor">${ink}</a:fontRef></p:style>`;
}

export const newPicture = (
  shape: NewShape & {
    picture: string;
    /** For whoever does not see it. */
    alt?: string;
  },
): string =>
  `<p:pic><p:nvPicPr>${names(shape, shape.alt ? ` descr="${escapeAttribute(shape.alt)}"` : '')}<p:cNvPicPr><a:picLocks noChangeAspect="1"/></p:cNvPicPr><p:nvPr/></p:nvPicPr><p:blipFill><a:blip r:embed="${escapeAttribute(shape.picture)}"/><a:stretch><a:fillRect/></a:stretch></p:blipFill><p:spPr>${transform(shape.place)}${RECTANGLE}</p:spPr></p:pic>`;

interface NewMedia extends NewShape {
  kind: 'audio' | 'video';
  /** Programs name the file twice, by relationships of an old and a newer kind. */
  link: string;
  embed: string;
  /** The picture that is seen until it plays; a dark ground without one. */
  poster?: string;
}

export function newMedia({ kind, link, embed, poster, ...shape }: NewMedia): string {
  const newer = `<p:extLst><p:ext uri="{DAA4B4D4-6D71-4841-9C94-3DE7FCFB9230}"><p14:media xmlns:p14="http://schemas.microsoft.com/office/powerpoint/2010/main" r:embed="${escapeAttribute(embed)}"/></p:ext></p:extLst>`;
  const seen = poster ? ` r:embed="${escapeAttribute(poster)}"` : '';
  const click = '<a:hlinkClick r:id="" action="ppaction://media"/>';
  const named = names(shape).replace(/\/>$/, `>${click}</p:cNvPr>`);
  return `<p:pic><p:nvPicPr>${named}<p:cNvPicPr><a:picLocks noChangeAspect="1"/></p:cNvPicPr><p:nvPr><a:${kind}File r:link="${escapeAttribute(link)}"/>${newer}</p:nvPr></p:nvPicPr><p:blipFill><a:blip${seen}/><a:stretch><a:fillRect/></a:stretch></p:blipFill><p:spPr>${transform(shape.place)}${RECTANGLE}${poster ? '' : solid('tx1')}</p:spPr></p:pic>`;
}

interface NewTable extends NewShape {
  rows: number;
  columns: number;
  /** The id of a table style, such as the deck's usual one. */
  style: string;
}

/** Its first row names the columns. */
export function newTable({ rows, columns, style: look, ...shape }: NewTable): string {
  const { w, h } = shape.place;
  const cell =
    '<a:tc><a:txBody><a:bodyPr/><a:lstStyle/><a:p><a:endParaRPr/></a:p></a:txBody><a:tcPr/></a:tc>';
  const row = `<a:tr h="${Math.round(h / rows)}">${cell.repeat(columns)}</a:tr>`;
  const grid = `<a:gridCol w="${Math.round(w / columns)}"/>`.repeat(columns);
  return frame(
    shape,
    TABLE,
    `<a:tbl><a:tblPr firstRow="1" bandRow="1"><a:tableStyleId>${look}</a:tableStyleId></a:tblPr><a:tblGrid>${grid}</a:tblGrid>${row.repeat(rows)}</a:tbl>`,
  );
}

/** For a deck that names no usual style of tables: one that programs bring along. */
export const USUAL_TABLE_STYLE = '{5C22544A-7EE6-4342-B048-85BDC9FD1C3A}';

export const newChartFrame = (shape: NewShape & { chart: string }): string =>
  frame(shape, CHART, `<c:chart xmlns:c="${CHART}" r:id="${escapeAttribute(shape.chart)}"/>`);

const frame = (shape: NewShape, uri: string, inside: string) =>
  `<p:graphicFrame><p:nvGraphicFramePr>${names(shape)}<p:cNvGraphicFramePr><a:graphicFrameLocks noGrp="1"/></p:cNvGraphicFramePr><p:nvPr/></p:nvGraphicFramePr>${transform(shape.place, 'p')}<a:graphic><a:graphicData uri="${uri}">${inside}</a:graphicData></a:graphic></p:graphicFrame>`;

/** Without its members, which stand in it as they do on the slide. */
export function newGroup(shape: NewShape): string {
  const { x, y, w, h } = shape.place;
  return `<p:grpSp><p:nvGrpSpPr>${names(shape)}<p:cNvGrpSpPr/><p:nvPr/></p:nvGrpSpPr><p:grpSpPr><a:xfrm><a:off x="${x}" y="${y}"/><a:ext cx="${w}" cy="${h}"/><a:chOff x="${x}" y="${y}"/><a:chExt cx="${w}" cy="${h}"/></a:xfrm></p:grpSpPr></p:grpSp>`;
}
