import { A } from '../../../office/names.ts';

/** Ink on white, a deep blue for what comes first, warm paper, and six colours that stay apart beside each other. */
const COLOURS = {
  dk1: '1F2933',
  lt1: 'FFFFFF',
  dk2: '1D3B53',
  lt2: 'F4F0E8',
  accent1: '2C6E91',
  accent2: 'C2702B',
  accent3: '4B8063',
  accent4: '8A5B83',
  accent5: '9A7B1F',
  accent6: '5D6B78',
  hlink: '1F5F86',
  folHlink: '6B4A74',
};

const colours = Object.entries(COLOURS)
  .map(([name, colour]) => `<a:${name}><a:srgbClr val="${colour}"/></a:${name}>`)
  .join('');

const font = (kind: string) =>
  `<a:${kind}><a:latin typeface="Calibri"/><a:ea typeface=""/><a:cs typeface=""/></a:${kind}>`;

const FILL = '<a:solidFill><a:schemeClr val="phClr"/></a:solidFill>';
const LINES = [9525, 19_050, 28_575].map((width) => `<a:ln w="${width}">${FILL}</a:ln>`).join('');
const EFFECT = '<a:effectStyle><a:effectLst/></a:effectStyle>';

export const THEME = `<a:theme xmlns:a="${A}" name="Dovrane"><a:themeElements><a:clrScheme name="Dovrane">${colours}</a:clrScheme><a:fontScheme name="Dovrane">${font('majorFont')}${font('minorFont')}</a:fontScheme><a:fmtScheme name="Dovrane"><a:fillStyleLst>${FILL.repeat(3)}</a:fillStyleLst><a:lnStyleLst>${LINES}</a:lnStyleLst><a:effectStyleLst>${EFFECT.repeat(3)}</a:effectStyleLst><a:bgFillStyleLst>${FILL.repeat(3)}</a:bgFillStyleLst></a:fmtScheme></a:themeElements></a:theme>`;

export const solid = (colour: string, change = '') =>
  `<a:solidFill><a:schemeClr val="${colour}">${change}</a:schemeClr></a:solidFill>`;

/** For what is read last: at the foot of slides, along the axes of charts. */
export const QUIET = solid('tx1', '<a:lumMod val="85000"/><a:lumOff val="15000"/>');
export const HAIRLINE = solid('bg2', '<a:lumMod val="90000"/>');
