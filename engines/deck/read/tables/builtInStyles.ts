import { parseXml } from '../../../office/parseXml.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { A } from '../../../office/names.ts';

/** One look in the theme's colours, which programs name without writing it into the file. */
const COLOURED: Readonly<Record<string, string>> = {
  '{073A0DAA-6AF3-43AB-8588-CEC1D06C72B9}': 'dk1',
  '{5C22544A-7EE6-4342-B048-85BDC9FD1C3A}': 'accent1',
  '{21E4AEA4-8DFA-4A89-87EB-49C32662AFE0}': 'accent2',
  '{F5AB1C69-6EDB-4FF4-983F-18BD219EF322}': 'accent3',
  '{00A15C55-8517-42AA-B614-E9B94910E393}': 'accent4',
  '{7DF18680-E054-41AD-8BC1-D1AEF772440D}': 'accent5',
  '{93296810-A885-4BE3-A3E7-6D5BEEA58F35}': 'accent6',
};
/** Thin lines around every cell, and nothing else. */
const GRID = '{5940675A-B579-460E-94D1-54222C63F5DA}';

/** The style of tables that files can name without bringing it along. */
export function builtInStyle(id: string): XmlElement | undefined {
  const name = id.toUpperCase();
  const colour = COLOURED[name];
  if (!colour && name !== GRID) return undefined;
  const parts = colour ? coloured(colour) : grid;
  return parseXml(`<a:tblStyle xmlns:a="${A}">${parts}</a:tblStyle>`).root;
}

const solid = (colour: string, change = '') =>
  `<a:solidFill><a:schemeClr val="${colour}">${change}</a:schemeClr></a:solidFill>`;

const edges = (colour: string, width: number, ...sides: string[]) =>
  `<a:tcBdr>${sides
    .map((side) => `<a:${side}><a:ln w="${width}">${solid(colour)}</a:ln></a:${side}>`)
    .join('')}</a:tcBdr>`;
const everywhere = (colour: string) =>
  edges(colour, 12_700, 'left', 'right', 'top', 'bottom', 'insideH', 'insideV');

const grid = `<a:wholeTbl><a:tcStyle>${everywhere('tx1')}</a:tcStyle></a:wholeTbl>`;

function coloured(colour: string): string {
  const pale = (share: number) => `<a:fill>${solid(colour, `<a:tint val="${share}"/>`)}</a:fill>`;
  const band = `<a:tcStyle>${pale(40_000)}</a:tcStyle>`;
  const strong = (line = '') =>
    '<a:tcTxStyle b="on"><a:schemeClr val="lt1"/></a:tcTxStyle>' +
    `<a:tcStyle>${line}<a:fill>${solid(colour)}</a:fill></a:tcStyle>`;
  return `
    <a:wholeTbl>
      <a:tcTxStyle><a:schemeClr val="dk1"/></a:tcTxStyle>
      <a:tcStyle>${everywhere('lt1')}${pale(20_000)}</a:tcStyle>
    </a:wholeTbl>
    <a:band1H>${band}</a:band1H>
    <a:band1V>${band}</a:band1V>
    <a:firstCol>${strong()}</a:firstCol>
    <a:lastCol>${strong()}</a:lastCol>
    <a:firstRow>${strong(edges('lt1', 38_100, 'bottom'))}</a:firstRow>
    <a:lastRow>${strong(edges('lt1', 38_100, 'top'))}</a:lastRow>`;
}
