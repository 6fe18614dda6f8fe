/** What the letters of a few old fonts show, as characters that every font can have: bullets come from them. */

const letters = (first: number, signs: string) =>
  [...signs].map((sign, place) => [first + place, sign] as const);

/** A blank stands where the font has nothing that we know. */
const SYMBOL = new Map([
  ...letters(0x41, 'ΑΒΧΔΕΦΓΗΙϑΚΛΜΝΟΠΘΡΣΤΥςΩΞΨΖ'),
  ...letters(0x61, 'αβχδεφγηιϕκλμνοπθρστυϖωξψζ'),
  ...letters(0xa0, '€ϒ′≤⁄∞ƒ♣♦♥♠↔←↑→↓°±″≥×∝∂•÷≠≡≈…'),
  ...letters(0xc4, '⊗⊕∅∩∪⊃⊇⊄⊂⊆∈∉∠∇®©™∏√⋅¬∧∨⇔⇐⇑⇒⇓◊'),
  [0xe5, '∑'],
  [0xf2, '∫'],
  [0x2d, '−'],
  [0x27, '∋'],
  [0x22, '∀'],
  [0x24, '∃'],
  [0x40, '≅'],
  [0x5c, '∴'],
  [0x5e, '⊥'],
  [0x7e, '∼'],
]);

const WINGDINGS = new Map([
  ...letters(0x21, '✏✂✁'),
  ...letters(0x45, '☜☞☝☟'),
  [0x28, '☎'],
  [0x2a, '✉'],
  [0x36, '⌛'],
  [0x37, '⌨'],
  [0x4a, '☺'],
  [0x4c, '☹'],
  [0x52, '☼'],
  [0x54, '❄'],
  [0x6c, '●'],
  [0x6d, '❍'],
  [0x6e, '■'],
  ...letters(0x6f, '□❐❑❒⬧⧫◆❖⬥⌧'),
  ...letters(0x80, '⓪①②③④⑤⑥⑦⑧⑨⑩⓿❶❷❸❹❺❻❼❽❾❿'),
  ...letters(0x9e, '·•▪○'),
  ...letters(0xa4, '◉◎'),
  [0xa7, '▪'],
  [0xa8, '◻'],
  ...letters(0xaa, '✦★✶✴✹✵'),
  ...letters(0xd5, '⌫⌦'),
  [0xd8, '➢'],
  ...letters(0xdf, '←→↑↓↖↗↙↘'),
  ...letters(0xe8, '➔'),
  ...letters(0xef, '⇦⇨⇧⇩⬄⇳'),
  ...letters(0xfb, '✗✓☒☑'),
]);

/** Of these two only what serves as a bullet. Many of their signs differ in size alone. */
const WINGDINGS_2 = new Map([
  ...letters(0x4f, '✗✓☒☑☒☒⊗'),
  ...letters(0x95, '·••●○○○○⊙◉▪▪▪■□□□□▣▣▣▣⬩⬩⬩⬥◇◈◈◈◈⬧⬧⬧⬧◊◈'),
  ...letters(0xc6, '✚✚✚✚✚✚✚✕✕✕✕✕✕✕✱✱✱✱✱'),
]);
const WINGDINGS_3 = new Map([
  ...letters(0x70, '▲▼△▽◀▶◁▷◣◢◤◥◂▸▴'),
  ...letters(0x80, '▾▴▾◂▸◀▶▲▼←→↑↓←→↑↓'),
]);

const FONTS = new Map([
  ['symbol', SYMBOL],
  ['wingdings', WINGDINGS],
  ['wingdings 2', WINGDINGS_2],
  ['wingdings 3', WINGDINGS_3],
]);

/** Each sign takes the place of one letter, so places in the text stay where they are. */
export function readableSigns(text: string, family: string): string {
  const font = FONTS.get(family.toLowerCase());
  // Also where somebody has set another font, such letters can only be meant as bullets.
  if (!font && !/[\uf020-\uf0ff]/.test(text)) return text;
  return text.replace(font ? /[\x21-\xff\uf021-\uf0ff]/g : /[\uf021-\uf0ff]/g, (letter) => {
    const code = letter.charCodeAt(0) & 0xff;
    return (font ?? WINGDINGS).get(code) ?? SYMBOL.get(code) ?? letter;
  });
}
