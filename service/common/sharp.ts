import { fileURLToPath } from 'node:url';

/**
 * The library that reads, scales and draws pictures, loaded when somebody first needs it. It looks for
 * letters only once, and without this file computers that have no fonts draw boxes.
 */
export async function loadSharp() {
  process.env['FONTCONFIG_FILE'] ??= fileURLToPath(new URL('fonts.conf', import.meta.url));
  const { default: sharp } = await import('sharp');
  return sharp;
}
