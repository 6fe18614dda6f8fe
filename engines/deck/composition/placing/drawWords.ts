import { countText, filledPart, progressLabel } from '../figures.ts';
import type { RichParagraph } from '../richText.ts';
import { luminance } from '../../draw/colours.ts';
import { partOf, type ObjectOf } from './drawForms.ts';
import { type Ink, solid } from './inks.ts';
import { shadowXml } from './lines.ts';
import { groupXml, preset, rounded, shapeXml, type Framed, type Sheet } from './sheet.ts';
import { fontOf, isBold, textXml, USUAL_SIZE, type Letters } from './texts.ts';

export const lettersOf = ({ props }: ObjectOf<'text'>, { paints, theme }: Sheet): Letters => ({
  size: props.fontSize ?? USUAL_SIZE,
  ink: paints.ink(props.color),
  font: fontOf(props.fontFamily, theme),
  bold: isBold(props.fontWeight),
  italic: props.fontStyle === 'italic' || props.fontStyle === 'oblique',
  align: props.textAlign,
  lineHeight: props.lineHeight,
  spacing: props.letterSpacing,
  transform: props.textTransform,
  shadow: props.textShadow,
});

export function drawText(object: ObjectOf<'text'>, sheet: Sheet): string {
  const { content, verticalAlign, backgroundColor, padding = 0, borderRadius } = object.props;
  const { w, h } = object;
  const room = { w, h, padding: [padding, padding], anchor: verticalAlign } as const;
  return shapeXml(object, sheet, {
    form: rounded(borderRadius, object),
    fill: sheet.paints.fill(backgroundColor, object, 'surface'),
    text: textXml(content, lettersOf(object, sheet), room, sheet),
    isTitle: object.id === sheet.title,
  });
}

const LOOKS = {
  dark: { ground: '#1e1e2e', ink: '#cdd6f4', number: '#585b70' },
  light: { ground: '#fafafa', ink: '#1e293b', number: '#a1a1aa' },
};

export function drawCode(object: ObjectOf<'code'>, sheet: Sheet): string {
  const { code, fontSize, theme: look, borderRadius, showLineNumbers } = object.props;
  const { paints, theme } = sheet;
  const { ground, ink, number } = LOOKS[look];
  const lines = code.replace(/\n$/, '').split('\n');
  const wide = Math.max(3, `${lines.length}`.length);
  const paragraphs = lines.map((text, at): RichParagraph => {
    const isMarked = object.props.highlightLines.includes(at + 1);
    const count = {
      text: `${at + 1}`.padStart(wide),
      colour: isMarked ? ink : number,
      bold: isMarked,
    };
    // A line without letters is one all the same.
    const said = { text: text.replaceAll('\t', '  ') || ' ' };
    return { runs: showLineNumbers ? [count, { text: `  ${said.text}` }] : [said], level: 0 };
  });
  const letters = { size: fontSize, ink: paints.ink(ink), font: theme.fonts.mono, lineHeight: 1.5 };
  const { w, h } = object;
  return shapeXml(object, sheet, {
    form: rounded(borderRadius, object),
    fill: paints.fill(ground, object),
    text: textXml(paragraphs, letters, { w, h, padding: [16, 16] }, sheet),
  });
}

/** Where the tip of a bubble is, from its middle: it stands on the other side of what it speaks of. */
const TIPS = { top: [0, 1], bottom: [0, -1], left: [1, 0], right: [-1, 0] } as const;
const [CORNER, TIP] = [6, 20];

export function drawTooltip(object: ObjectOf<'tooltip'>, sheet: Sheet): string {
  const { content, position, backgroundColor, textColor, fontSize, maxWidth, arrow } = object.props;
  const { paints, theme, unit } = sheet;
  const size = { w: Math.min(object.w, maxWidth), h: object.h };
  const [right, down] = TIPS[position];
  const tip = (side: number, length: number) => side * (50_000 + (TIP / length) * 100_000);
  const form = arrow
    ? preset('wedgeRoundRectCallout', {
        adj1: tip(right, size.w),
        adj2: tip(down, size.h),
        adj3: 5000,
      })
    : rounded(CORNER, size);
  const letters = { size: fontSize, ink: paints.ink(textColor), font: theme.fonts.body };
  return shapeXml({ ...object, ...size }, sheet, {
    form,
    fill: paints.fill(backgroundColor, size),
    effects: shadowXml('0 4px 12px rgba(0,0,0,0.2)', unit, paints),
    text: textXml(content, letters, { ...size, padding: [8, 14] }, sheet),
  });
}

const line = (text: string): RichParagraph[] => [{ runs: [{ text }], level: 0 }];

export function drawCounter(object: ObjectOf<'counter'>, sheet: Sheet): string {
  const { to, fontSize, fontWeight, color } = object.props;
  return drawFigure(object, countText(to, object.props), sheet, {
    size: fontSize,
    ink: sheet.paints.ink(color, 'primary'),
    font: sheet.theme.fonts.heading,
    bold: isBold(fontWeight),
  });
}

export function drawTimer(object: ObjectOf<'timer'>, sheet: Sheet): string {
  const { duration, direction, format, fontSize, color } = object.props;
  const seconds = direction === 'down' ? Math.max(0, Math.round(duration)) : 0;
  const two = (value: number) => `${Math.floor(value)}`.padStart(2, '0');
  const clock = `${two((seconds / 60) % 60)}:${two(seconds % 60)}`;
  const whole = `${two(seconds / 3600)}:${clock}`;
  const text = {
    seconds: `${seconds}`,
    'mm:ss': `${two(seconds / 60)}:${two(seconds % 60)}`,
    'hh:mm:ss': whole,
  };
  return drawFigure(object, text[format], sheet, {
    size: fontSize,
    ink: sheet.paints.ink(color),
    font: sheet.theme.fonts.mono,
    bold: true,
  });
}

const LIGHT = 0.5;
const inkOn = ({ c }: Ink): Ink => ({
  c: luminance(c) > LIGHT ? [0, 0, 0] : [255, 255, 255],
  a: 1,
});

/** One line in the middle of its place. */
function drawFigure(object: Framed, text: string, sheet: Sheet, letters: Letters): string {
  const room = { w: object.w, h: object.h, anchor: 'middle' } as const;
  const written = textXml(line(text), { ...letters, align: 'center' }, room, sheet);
  return shapeXml(object, sheet, { text: written });
}

export function drawProgress(object: ObjectOf<'progress'>, sheet: Sheet): string {
  const { height, barColor, trackColor, borderRadius, showLabel } = object.props;
  const { paints, theme } = sheet;
  const share = Math.max(0, filledPart(object.props)) / 100;
  const track = { x: 0, y: (object.h - height) / 2, w: object.w, h: height };
  const bar = { ...track, w: track.w * share };
  const letters = {
    size: Math.max(10, height / 2),
    ink: inkOn(paints.ink(share > 0.5 ? barColor : trackColor)),
    font: theme.fonts.body,
    align: 'center',
    bold: true,
  };
  const label = showLabel
    ? textXml(line(progressLabel(object.props)), letters, { ...track, anchor: 'middle' }, sheet)
    : undefined;
  const form = rounded(borderRadius, track);
  return groupXml(object, sheet, () => {
    const drawn = [
      shapeXml(partOf(object, 'track', track), sheet, {
        form,
        fill: paints.fill(trackColor, track),
      }),
      share > 0 &&
        shapeXml(partOf(object, 'bar', bar), sheet, {
          form: rounded(borderRadius, bar),
          fill: paints.fill(barColor, bar),
        }),
      label && shapeXml(partOf(object, 'label', track), sheet, { text: label }),
    ];
    return drawn.filter(Boolean).join('');
  });
}

/** Both lead to the slides around this one, in office programs too. */
export function drawArrows(object: ObjectOf<'nav_arrows'>, sheet: Sheet): string {
  const { size, color, style, showPrev, showNext } = object.props;
  const { paints, theme } = sheet;
  const isPlain = style === 'arrow' || style === 'chevron';
  const letters = {
    size: size / 2,
    ink: paints.ink(color),
    font: theme.fonts.body,
    align: 'center',
    lineHeight: 1,
  };
  const arrow = (sign: string, jump: string, x: number) => {
    const place = { x, y: (object.h - size) / 2, w: size, h: size };
    return shapeXml(partOf(object, jump, place), sheet, {
      form: preset('ellipse'),
      fill: isPlain ? '<a:noFill/>' : solid({ c: [0, 0, 0], a: 0.2 }),
      text: textXml(line(sign), letters, { ...place, anchor: 'middle' }, sheet),
      link: `<a:hlinkClick r:id="" action="ppaction://hlinkshowjump?jump=${jump}"/>`,
    });
  };
  const [back, on] = style === 'chevron' ? ['❮', '❯'] : ['‹', '›'];
  return groupXml(
    object,
    sheet,
    () =>
      (showPrev ? arrow(back, 'previousslide', 0) : '') +
      (showNext ? arrow(on, 'nextslide', object.w - size) : ''),
  );
}
