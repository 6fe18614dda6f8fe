import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { bringTexts, switchLocale } from '#lib/core/translate.svelte.ts';
import { stageTexts } from '#lib/editors/documents/stageTexts.ts';
import { writingTexts } from '#lib/editors/documents/writingTexts.ts';
import { connectionTexts } from '#lib/m365/connectionTexts.ts';
import { filesTexts } from '#lib/m365/filesTexts.ts';
import { connectorTexts } from '#lib/settings/connectorTexts.ts';
import { agentTexts } from '#lib/threads/agentTexts.ts';
import { auditTexts } from '#lib/audit/auditTexts.ts';
import { deckTexts } from '#lib/revision/deckTexts.ts';
import { retentionTexts } from '#lib/revision/retentionTexts.ts';
import { detailsTexts } from '#lib/threads/detailsTexts.ts';
import { uploadTexts } from '#lib/threads/uploadTexts.ts';
import { areas } from '../areas.ts';
import { shellTexts } from './texts.ts';

/** For tests, which go to no page that would bring its texts: the interface speaks this language. */
export async function speak(locale: Locale): Promise<void> {
  await switchLocale(locale);
  await bringTexts(
    shellTexts,
    uploadTexts,
    agentTexts,
    detailsTexts,
    auditTexts,
    deckTexts,
    retentionTexts,
    stageTexts,
    writingTexts,
    filesTexts,
    connectionTexts,
    connectorTexts,
    ...areas.map(({ texts }) => texts),
  );
}
