import { escapeText } from '@dovrane/engines/office/xmlEscapes.ts';

const FLAGS = ['#e0533d', '#f2a93b', '#3f8f6b', '#3a6ea5'];

/** A drawing with garlands above three lines. */
export function poster([name, when, what]: readonly [string, string, string]): string {
  const garland = (y: number, shift: number) =>
    Array.from({ length: 10 }, (_, at) => {
      const x = 10 + at * 58;
      const top = y + Math.round(46 * Math.sin(((at + 0.5) / 10) * Math.PI));
      const colour = FLAGS[(at + shift) % FLAGS.length];
      return `<path d="M${x} ${top}h46l-23 52z" fill="${colour}"/>`;
    }).join('');
  const line = (y: number, size: number, text: string, more = '') =>
    `<text x="300" y="${y}" font-size="${size}" ${more}>${escapeText(text)}</text>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="800" viewBox="0 0 600 800" font-family="Inter, system-ui, sans-serif" text-anchor="middle" fill="#1f2933"><rect width="600" height="800" fill="#fff6e6"/>${garland(20, 0)}${garland(110, 2)}${line(400, 58, name, 'font-weight="800"')}${line(466, 32, when)}<rect x="40" y="600" width="520" height="96" rx="48" fill="#1f2933"/>${line(657, 23, what, 'fill="#fff" font-weight="600"')}</svg>\n`;
}
