import { acceptAll } from '@dovrane/engines/deck/edit/review/acceptAll.ts';
import { toPptx, toWholeDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { outsideNames } from '@dovrane/engines/deck/edit/shapes/outsideNames.ts';
import { toast } from '@dovrane/ui';
import { DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { OFFICE_LANGUAGES } from '#lib/core/texts/officeLanguages.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { downloadBytes } from '#lib/core/downloadBytes.ts';
import { editorTranslator } from '../editing/texts/editorTexts.ts';
import { openStored, type ReadFile } from './openStored.ts';

const PPTX = 'application/vnd.openxmlformats-officedocument.presentationml.presentation';

/** Gives a person a stored deck as a file, with all that lies beside it. */
export async function saveStored(
  read: ReadFile,
  title: string,
  ending: 'dvo' | 'pptx',
): Promise<void> {
  // Not `using`, which some browsers in use can't do yet.
  let deck: Awaited<ReturnType<typeof openStored>> | undefined;
  try {
    const stored = await read(DECK_FILE);
    if (!stored) throw new Error(`${DECK_FILE} is not there`);
    deck = await openStored(stored, read);
    let missing = 0;
    for (const name of outsideNames(deck)) {
      const file = await read(name).catch(() => null);
      if (file) deck.outside.set(name, file);
      else missing += 1;
    }
    if (ending === 'pptx') {
      // Such files know no tracked text.
      acceptAll(deck);
      const bytes = toPptx(deck, OFFICE_LANGUAGES[currentLocale()]);
      downloadBytes(new Uint8Array(bytes), `${title}.pptx`, PPTX);
    } else {
      downloadBytes(await toWholeDvo(deck), `${title}.dvo`, 'application/octet-stream');
    }
    if (missing > 0)
      toast(editorTranslator(currentLocale())('exportMissing', { n: missing }), 'bad');
  } catch (error) {
    console.warn('[slides]', error);
    toast(t('artifactPanel.versionUnreadable'), 'bad');
  } finally {
    deck?.free();
  }
}
