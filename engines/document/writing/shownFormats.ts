import type { TextFormat } from '../formats/textFormat.ts';

/** Whether letters look so already. Then nothing need be written, and the file stays as it is. */
export function isShown(format: TextFormat, name: string, value: string): boolean {
  const isOn = value === 'true';
  switch (name) {
    case 'bold':
    case 'italic':
    case 'underline':
    case 'strike':
    case 'doubleStrike':
      return (format[name] ?? false) === isOn;
    case 'raised':
      return (format.raised ?? 0) === ['baseline', 'superscript', 'subscript'].indexOf(value);
    case 'fontSize':
      return format.size === Math.round(Number(value) * 1.5);
    case 'fill':
      return (format.colour ?? '000000') === value.toLowerCase();
    case 'highlight':
      return (format.highlight || (format.shade ? `#${format.shade}` : '')) === value;
    case 'fontFamily':
      return format.family === value;
    default:
      return false;
  }
}
