import { A } from '../../../office/names.ts';
import { HAIRLINE, solid } from './theme.ts';

/** Our own look of tables, which those take too that somebody adds later. */
export const TABLE_STYLE = '{7D0B64C2-5E0A-4C57-9C2B-3A1F6E8D9B10}';

const line = (side: string, width: number, fill: string) =>
  `<a:${side}><a:ln w="${width}">${fill}</a:ln></a:${side}>`;

export const TABLE_STYLES = `<a:tblStyleLst xmlns:a="${A}" def="${TABLE_STYLE}"><a:tblStyle styleId="${TABLE_STYLE}" styleName="Dovrane"><a:wholeTbl><a:tcTxStyle><a:fontRef idx="minor"/><a:schemeClr val="tx1"/></a:tcTxStyle><a:tcStyle><a:tcBdr>${line('bottom', 9525, HAIRLINE)}${line('insideH', 9525, HAIRLINE)}</a:tcBdr></a:tcStyle></a:wholeTbl><a:firstRow><a:tcTxStyle b="on"><a:fontRef idx="minor"/><a:schemeClr val="tx2"/></a:tcTxStyle><a:tcStyle><a:tcBdr>${line('bottom', 19_050, solid('tx2'))}</a:tcBdr></a:tcStyle></a:firstRow></a:tblStyle></a:tblStyleLst>`;
