import { COLUMNS, ROWS, type CellPlace } from '../references.ts';

/** The boxes in which programs show notes. Such drawings are often no sound XML, so they are changed as texts. */

const SHAPE = /<v:shape\s(?:(?!<\/v:shape>)[\s\S])*?<\/v:shape>\s*/g;

export function withoutNotes(drawing: string): { text: string; isEmpty: boolean } {
  const text = drawing.replace(SHAPE, (shape) =>
    /ObjectType\s*=\s*["']Note["']/.test(shape) ? '' : shape,
  );
  return { text, isEmpty: !/<v:(?:shape|group|rect|oval|line|image)\s/.test(text) };
}

export function withNotes(drawing: string, places: readonly CellPlace[]): string {
  const numbers = [...drawing.matchAll(/_x0000_s(\d+)/g)].map(([, number]) => Number(number));
  const first = Math.max(FIRST_SHAPE, ...numbers) + 1;
  const boxes = places.map((place, index) => shape(place, first + index)).join('');
  const type = drawing.includes('id="_x0000_t202"') ? '' : TYPE;
  const end = drawing.lastIndexOf('</xml>');
  return drawing.slice(0, end) + type + boxes + drawing.slice(end);
}

export function noteDrawing(places: readonly CellPlace[]): string {
  return withNotes(
    `<xml xmlns:v="urn:schemas-microsoft-com:vml" xmlns:o="urn:schemas-microsoft-com:office:office" xmlns:x="urn:schemas-microsoft-com:office:excel"></xml>`,
    places,
  );
}

const FIRST_SHAPE = 1024;
const TYPE =
  '<v:shapetype id="_x0000_t202" coordsize="21600,21600" o:spt="202" path="m,l,21600r21600,l21600,xe"><v:stroke joinstyle="miter"/><v:path gradientshapeok="t" o:connecttype="rect"/></v:shapetype>';

function shape({ row, column }: CellPlace, number: number): string {
  // Beside its cell, over two columns and four rows.
  const left = Math.min(column, COLUMNS - 3);
  const top = Math.min(Math.max(row - 2, 0), ROWS - 5);
  const anchor = [left, 15, top, 2, left + 2, 31, top + 4, 1].join(', ');
  return [
    `<v:shape id="_x0000_s${number}" type="#_x0000_t202" style="position:absolute;width:108pt;height:60pt;visibility:hidden" fillcolor="#ffffe1" o:insetmode="auto">`,
    '<v:fill color2="#ffffe1"/><v:shadow on="t" color="black" obscured="t"/><v:path o:connecttype="none"/>',
    '<v:textbox style="mso-direction-alt:auto"><div style="text-align:left"></div></v:textbox>',
    `<x:ClientData ObjectType="Note"><x:MoveWithCells/><x:SizeWithCells/><x:Anchor>${anchor}</x:Anchor>`,
    `<x:AutoFill>False</x:AutoFill><x:Row>${row - 1}</x:Row><x:Column>${column - 1}</x:Column></x:ClientData></v:shape>`,
  ].join('');
}
