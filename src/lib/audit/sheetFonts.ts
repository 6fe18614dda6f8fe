import arimoBold from '@expo-google-fonts/arimo/700Bold/Arimo_700Bold.ttf?url';
import arimo from '@expo-google-fonts/arimo/400Regular/Arimo_400Regular.ttf?url';
import workSansBold from '@expo-google-fonts/work-sans/700Bold/WorkSans_700Bold.ttf?url';
import workSans from '@expo-google-fonts/work-sans/400Regular/WorkSans_400Regular.ttf?url';
import type { AuditPdfInput } from './auditPdf.ts';
import type { AuditBlock } from './sheetBlocks.ts';

/** Letters of the languages that the interface speaks, with the signs of print. */
const WESTERN = /^[\0-\u024F\u2010-\u2044\u2190-\u2193\u20AC\u2212]*$/;

async function fetchFont(address: string): Promise<ArrayBuffer> {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`The font was answered with ${response.status}.`);
  return response.arrayBuffer();
}

/** Those that a sheet is set in; the second pair is large, and comes only for letters that need it. */
export async function sheetFonts(blocks: readonly AuditBlock[]): Promise<AuditPdfInput['fonts']> {
  const isWestern = blocks.every(({ text }) => WESTERN.test(text));
  const [regular, bold, ...others] = await Promise.all(
    [workSans, workSansBold, ...(isWestern ? [] : [arimo, arimoBold])].map(fetchFont),
  );
  if (!regular || !bold) throw new Error('A sheet needs its fonts.');
  const [otherRegular, otherBold] = others;
  return {
    regular,
    bold,
    ...(otherRegular && otherBold && { others: { regular: otherRegular, bold: otherBold } }),
  };
}
