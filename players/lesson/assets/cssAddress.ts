/** An address as styles name it; "none" without one. What could end it there, such as a quote in a file's name, is encoded. */
export const cssAddress = (address: string): string =>
  address ? `url('${address.replace(/['"()\\\s]/g, encodeLetter)}')` : 'none';

// The usual function leaves quotes and brackets as they are.
const encodeLetter = (letter: string) =>
  encodeURIComponent(letter).replace(
    /^['()]$/,
    (one) => `%${one.charCodeAt(0).toString(16).toUpperCase()}`,
  );
