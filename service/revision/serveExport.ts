import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import type { Hono } from 'hono';
import { EXPORT_FORMATS } from '#lib/revision/channels.ts';
import { fileNameOf } from '../artifacts/fileNames.ts';
import { notFound, problem } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import { sendZip } from '../common/zipFile.ts';
import { packageLesson } from '../lessons/packageLesson.ts';
import { cardsOf, findDeck, noteExported } from './decks.ts';
import { lessonOfDeck } from './lessonOfDeck.ts';

/** A deck as a course for learning platforms. */
export function serveDeckExport(app: Hono<Env>, service: Service): void {
  app.get('/v1/decks/:deckId/export', async (c) => {
    const account = c.get('account');
    const deck = findDeck(service, account.id, c.req.param('deckId'));
    if (!deck) return problem(c, notFound('deck'));
    const { id, name: title } = deck;
    const format = EXPORT_FORMATS.find((one) => one === c.req.query('format')) ?? 'scorm2004';
    const spoken = c.req.header('Accept-Language')?.split(/[,;]/, 1)[0];
    const locale = resolveLocale(account.locale, spoken);
    const lesson = lessonOfDeck(deck, cardsOf(service, id), locale);
    const { client } = service;
    const about = { id, title, locale, client };
    const packed = await packageLesson({ lesson, files: [] }, format, about, () => undefined);
    if ('ok' in packed) return problem(c, packed);
    if (packed instanceof Uint8Array) throw new Error('A course is a folder');
    noteExported(service, account.id, id, format);
    return sendZip(c, service, `${fileNameOf(title)}.${format}.zip`, packed);
  });
}
