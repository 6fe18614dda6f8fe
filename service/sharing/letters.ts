import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { randomUUID } from 'node:crypto';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Delivery } from '#lib/sharing/channels.ts';
import type { Words } from '../area/scenario.ts';
import type { Service } from '../common/service.ts';

interface Letter {
  from: { name: string; email: string };
  to: string;
  locale: Locale;
  /** Of what is shared. */
  title: string;
  link: string;
}

const SUBJECT: Words = {
  en: '{{name}} shares “{{title}}” with you',
  fr: '{{name}} partage « {{title}} » avec vous',
  de: '{{name}} teilt «{{title}}» mit Ihnen',
  it: '{{name}} condivide «{{title}}» con te',
  es: '{{name}} comparte «{{title}}» contigo',
  pt: '{{name}} partilha «{{title}}» consigo',
};

const HERE: Words = {
  en: 'You can open it here:',
  fr: 'Vous pouvez l’ouvrir ici :',
  de: 'Hier können Sie es öffnen:',
  it: 'Puoi aprirlo qui:',
  es: 'Puedes abrirlo aquí:',
  pt: 'Pode abri-lo aqui:',
};

/**
 * No mail leaves this computer: a letter is a file in the data folder, which a mail program opens as a draft that
 * can be sent. Addresses under ".invalid" belong to nobody.
 */
export function writeLetter({ folder, clock }: Service, letter: Letter): Delivery {
  const { from, to, locale, title, link } = letter;
  if (to.endsWith('.invalid')) return 'address_suppressed';
  const subject = SUBJECT[locale]
    .replace('{{name}}', () => from.name)
    .replace('{{title}}', () => title);
  const date = new Date(clock.now());
  const body = Buffer.from(`${subject}.\r\n\r\n${HERE[locale]}\r\n${link}\r\n`).toString('base64');
  const lines = [
    `From: ${encodedWords(from.name)} <${from.email}>`,
    `To: <${to}>`,
    `Subject: ${encodedWords(subject)}`,
    `Date: ${date.toUTCString().replace('GMT', '+0000')}`,
    `Message-ID: <${randomUUID()}@dovrane.invalid>`,
    'X-Unsent: 1',
    'MIME-Version: 1.0',
    'Content-Type: text/plain; charset=utf-8',
    'Content-Transfer-Encoding: base64',
    '',
    ...(body.match(/.{1,76}/g) ?? []),
    '',
  ];
  const place = join(folder, 'letters');
  mkdirSync(place, { recursive: true, mode: 0o700 });
  const name = `${date.toISOString().replaceAll(':', '-')}-${to.replaceAll(/[^\w.@+-]/g, '_').slice(0, 100)}`;
  writeFileSync(join(place, `${name}.eml`), lines.join('\r\n'), { mode: 0o600 });
  return 'written';
}

/** A header holds plain signs only, and a word of it 75 at most (RFC 2047); no line break comes through. */
function encodedWords(text: string): string {
  const words: string[] = [];
  for (const sign of text.replaceAll(/\s+/g, ' ')) {
    const longer = `${words.at(-1) ?? ''}${sign}`;
    if (words.length > 0 && Buffer.byteLength(longer) <= 42) words[words.length - 1] = longer;
    else words.push(sign);
  }
  return words.map((word) => `=?utf-8?B?${Buffer.from(word).toString('base64')}?=`).join('\r\n ');
}
