/** A number as lists and pages write it, by the name that files have for the kind. */
export function writeNumber(number: number, kind: string): string {
  const write = KINDS[kind];
  return write && number > 0 ? write(number) : String(number);
}

const KINDS: Readonly<Record<string, (number: number) => string>> = {
  none: () => '',
  upperRoman: roman,
  lowerRoman: (number) => roman(number).toLowerCase(),
  upperLetter: letters,
  lowerLetter: (number) => letters(number).toLowerCase(),
  decimalZero: (number) => String(number).padStart(2, '0'),
  ordinal: (number) => `${number}${ENDINGS[new Intl.PluralRules('en', ORDINAL).select(number)]}`,
  numberInDash: (number) => `- ${number} -`,
  decimalEnclosedCircle: (number) =>
    number <= 20 ? String.fromCodePoint(0x245f + number) : String(number),
};

const ORDINAL = { type: 'ordinal' } as const;
const ENDINGS: Readonly<Record<string, string>> = { one: 'st', two: 'nd', few: 'rd', other: 'th' };

const ROMAN = [
  [1000, 'M'],
  [900, 'CM'],
  [500, 'D'],
  [400, 'CD'],
  [100, 'C'],
  [90, 'XC'],
  [50, 'L'],
  [40, 'XL'],
  [10, 'X'],
  [9, 'IX'],
  [5, 'V'],
  [4, 'IV'],
  [1, 'I'],
] as const;

function roman(number: number): string {
  let rest = Math.min(number, 100_000);
  return ROMAN.map(([value, sign]) => {
    const times = Math.floor(rest / value);
    rest -= times * value;
    return sign.repeat(times);
  }).join('');
}

/** Z is followed by AA, BB and so on. */
function letters(number: number): string {
  const times = Math.min(Math.ceil(number / 26), 100);
  return String.fromCharCode(65 + ((number - 1) % 26)).repeat(times);
}
