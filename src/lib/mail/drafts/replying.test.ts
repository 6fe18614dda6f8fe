import { expect, test } from 'vitest';
import type { MailDraft } from '../mailDraft.ts';
import type { MailMessage } from '../records.ts';
import { beginReply, changeReply, outgoingMail, replyModeOf } from './replying.ts';

const own = ['me@x.ch'];
const map = { sha256: 'm', name: 'map.png', mimeType: 'image/png', size: 5 };
const photo = { ...map, sha256: 'p', name: 'photo.png' };
const original: MailMessage = {
  messageId: '<2@x>',
  references: ['<1@x>'],
  from: { name: 'Ada', address: 'ada@x.ch' },
  to: ['me@x.ch', 'Bo <bo@x.ch>'],
  cc: ['cy@x.ch'],
  date: null,
  subject: 'Harbour',
  text: 'At noon?',
  html: null,
  attachments: [map],
};

test('another kind of answer keeps whom and what the person has added', () => {
  const written = {
    ...beginReply(original, 'reply', own),
    to: ['Ada L. <ada@x.ch>', 'di@x.ch'],
    attachments: [photo],
  };
  const all = changeReply(written, original, ['reply', 'replyAll'], own);
  expect(all).toMatchObject({
    to: ['Ada L. <ada@x.ch>', 'di@x.ch'],
    cc: ['Bo <bo@x.ch>', 'cy@x.ch'],
    subject: 'Re: Harbour',
  });
  const passedOn = changeReply(all, original, ['replyAll', 'forward'], own);
  expect(passedOn).toEqual({
    to: ['di@x.ch'],
    cc: [],
    subject: 'Fwd: Harbour',
    attachments: [map, photo],
    includeQuote: true,
  });
  const titled = { ...passedOn, subject: 'For you' };
  expect(changeReply(titled, original, ['forward', 'reply'], own)).toMatchObject({
    to: ['ada@x.ch', 'di@x.ch'],
    subject: 'For you',
    attachments: [photo],
  });
});

test.each(['reply', 'replyAll', 'forward'] as const)('a stored draft is still a %s', (mode) => {
  expect(replyModeOf(beginReply(original, mode, own), original, own)).toBe(mode);
});

test('what is passed on belongs to no conversation of those who get it', () => {
  const mail: MailDraft = {
    ...beginReply(original, 'reply', own),
    layout: 'inline',
    accountId: 'm',
    bcc: [],
    text: 'Yes',
    html: '<p>Yes</p>',
  };
  const texts = { when: () => '', wrote: (who: string) => `${who}:`, forwarded: 'Passed on' };
  const answering = { inReplyTo: '<2@x>', original };
  expect(outgoingMail(mail, { ...answering, mode: 'reply' }, texts)).toEqual({
    accountId: 'm',
    to: ['ada@x.ch'],
    subject: 'Re: Harbour',
    text: 'Yes',
    html: '<p>Yes</p>',
    quoted: expect.objectContaining({ text: '\n\nAda <ada@x.ch>:\n> At noon?' }),
    inReplyTo: '<2@x>',
    references: ['<1@x>', '<2@x>'],
  });
  const passedOn = outgoingMail(mail, { ...answering, mode: 'forward' }, texts);
  expect(passedOn.quoted?.text).toContain('Passed on');
  expect(passedOn).not.toHaveProperty('inReplyTo');
  expect(passedOn).not.toHaveProperty('references');
});
