import { expect, test } from 'vitest';
import {
  forwardSubject,
  mailAddressOf,
  quoteOf,
  referencesOf,
  replyRecipients,
  replySubject,
  textToHtml,
  type AnsweredMail,
  type ReplyMode,
} from './mailReplies.ts';

const mail = (members: Partial<AnsweredMail> = {}): AnsweredMail => ({
  messageId: '<3@x>',
  references: ['<1@x>', '<2@x>'],
  from: { name: 'Ada', address: 'ada@x.ch' },
  to: ['me@x.ch'],
  cc: [],
  date: null,
  subject: 'Budget',
  text: 'a',
  ...members,
});

test.each([
  ['Budget', 'Re: Budget', 'Fwd: Budget'],
  ['RE: Aw: Re[3]: Budget', 'Re: Budget', 'Fwd: Budget'],
  ['Re:', 'Re: ', 'Fwd: '],
  ['Re: Fwd: Notes', 'Re: Fwd: Notes', 'Fwd: Notes'],
  ['Fwd: Re: Notes', 'Re: Fwd: Re: Notes', 'Fwd: Re: Notes'],
  ['I: Notes', 'Re: I: Notes', 'Fwd: Notes'],
  ['Response: none', 'Re: Response: none', 'Fwd: Response: none'],
])('“%s” is answered as “%s” and passed on as “%s”', (subject, answered, passedOn) => {
  expect([replySubject(subject), forwardSubject(subject)]).toEqual([answered, passedOn]);
});

test('a subject that somebody made long on purpose is answered at once', () => {
  const subject = `re${' '.repeat(200_000)}[1]${' '.repeat(200_000)}x`;
  const start = performance.now();
  replySubject(subject);
  mailAddressOf('<'.repeat(200_000));
  expect(performance.now() - start).toBeLessThan(500);
});

test.each<[string, ReplyMode, Partial<AnsweredMail>, { to: string[]; cc: string[] }]>([
  ['only the sender', 'reply', { cc: ['b@x.ch'] }, { to: ['ada@x.ch'], cc: [] }],
  [
    'everybody else once, as they were written first',
    'replyAll',
    { to: ['ME@x.ch', 'Bo <b@x.ch>', 'B@x.ch'], cc: ['ada@x.ch', ' ', 'c@x.ch'] },
    { to: ['ada@x.ch'], cc: ['Bo <b@x.ch>', 'c@x.ch'] },
  ],
  [
    'those who got one’s own mail',
    'replyAll',
    { from: { name: null, address: 'Me@x.ch' }, to: ['Bo <b@x.ch>'], cc: ['b@x.ch', 'c@x.ch'] },
    { to: ['Bo <b@x.ch>'], cc: ['c@x.ch'] },
  ],
  ['nobody yet', 'forward', {}, { to: [], cc: [] }],
])('the answer goes to %s', (_, mode, members, expected) => {
  expect(replyRecipients(mail(members), mode, ['Me <me@X.ch>'])).toEqual(expected);
});

test('an answer names the last fifty mails before it', () => {
  const references = Array.from({ length: 50 }, (_, index) => `<${index}@x>`);
  const named = referencesOf({ references, messageId: '<new@x>' });
  expect([named.length, named[0], named.at(-1)]).toEqual([50, '<1@x>', '<new@x>']);
  expect(referencesOf({ references, messageId: '<7@x>' })).toEqual(references);
});

const texts = {
  when: (date: string) => `on ${date}`,
  wrote: (sender: string, when: string) => `${sender} wrote ${when}:`,
  forwarded: 'Forwarded',
};

test('an answer quotes line by line, in both forms', () => {
  const { text, html } = quoteOf(mail({ text: 'a & <b>\r\n\rc\n\n ', date: '1' }), 'reply', texts);
  expect(text).toBe('\n\nAda <ada@x.ch> wrote on 1:\n> a & <b>\n>\n> c');
  expect(html).toMatch(
    /^<br><div data-quote="reply">Ada &lt;ada@x.ch&gt; wrote on 1:<br><blockquote style="[^"]+">a &amp; &lt;b&gt;<br><br>c<\/blockquote><\/div>$/,
  );
});

test('what is passed on names only what is known of it', () => {
  const { text, html } = quoteOf(mail({ to: [] }), 'forward', texts);
  expect(text).toBe('\n\nForwarded\nFrom: Ada <ada@x.ch>\nSubject: Budget\n\na');
  expect(html).toBe(
    '<br><div data-quote="forward">Forwarded<br>From: Ada &lt;ada@x.ch&gt;<br>Subject: Budget<br><br>a</div>',
  );
  const known = quoteOf(mail({ to: ['b@x.ch', 'c@x.ch'], date: '1' }), 'forward', texts);
  expect(known.text).toContain('\nDate: on 1\nSubject: Budget\nTo: b@x.ch, c@x.ch\n');
});

test('a plain text becomes paragraphs', () => {
  expect(textToHtml('\r\na\r\nb\n\n\n c ')).toBe('<p>a<br>b</p><p> c</p>');
});
