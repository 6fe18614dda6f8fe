import { familyFor, filesOf } from '@dovrane/engines/fonts/catalogue.ts';

/** In the order of a family's files. */
const FACES = [
  { weight: 400, style: 'normal' },
  { weight: 700, style: 'normal' },
  { weight: 400, style: 'italic' },
  { weight: 700, style: 'italic' },
];

/** The rules by which a page shows these fonts in the letters that documents are set in, so lines break alike. */
export const fontStyles = (
  families: readonly string[],
  addressOf = (file: string) => `/slides/fonts/${file}`,
): string =>
  [...new Set(families)]
    .flatMap((name) =>
      filesOf(familyFor(name)).flatMap((file, place) => {
        const face = FACES[place];
        return face
          ? `@font-face {
  font-family: ${cssText(name)};
  font-style: ${face.style};
  font-weight: ${face.weight};
  font-display: swap;
  src: url('${addressOf(file)}');
}
`
          : [];
      }),
    )
    .join('');

const cssText = (text: string) =>
  `'${text.replaceAll(/[^\p{L}\p{N} _-]/gu, (letter) => `\\${letter.codePointAt(0)?.toString(16)} `)}'`;
