import { expect, test } from 'vitest';
import {
  connectionNotices,
  mailboxConnectionAct,
  mailboxLacksMailGrant,
  withdrawHref,
} from './microsoftConnectorRoutes.ts';

test.each([
  ['connection_result=consent_denied&connection_provider=microsoft', 'consent_denied', 'warn'],
  ['connection_result=withdrawn', 'withdrawn', 'neutral'],
  ['connection_result=toString', 'connection_failed', 'bad'],
  ['connection_result=connected&connection_provider=another', undefined, undefined],
  ['connection_result=', undefined, undefined],
])('%s tells "%s" (%s)', (query, code, tone) => {
  const [notice] = connectionNotices(new URLSearchParams(query));
  expect([notice?.key.split('.').at(-1), notice?.tone]).toEqual([code, tone]);
});

test.each([
  ['?retirer=c1', null, ''],
  ['?retirer=c1&tab=a', null, '?tab=a'],
  ['?tab=a', 'c1', '?tab=a&retirer=c1'],
])('%s with %s to withdraw is %s', (query, id, expected) => {
  const current = new URL(`http://client/settings/connectors${query}`);
  expect(withdrawHref(current, id)).toBe(`/settings/connectors${expected}`);
});

test('a way that ended in three things tells each', () => {
  const query = new URLSearchParams('grant=other_account&outlook=new&connection_result=connected');
  expect(connectionNotices(query)).toEqual([
    { key: 'connectors.microsoft.result.connected', tone: 'neutral' },
    { key: 'connectors.microsoft.outlook.failed', tone: 'bad' },
    { key: 'connectors.microsoft.grant.other_account', tone: 'bad' },
  ]);
});

test.each([
  ['reconsent_required', ['mail'], 'm1', 'reconnect'],
  ['active', [], 'm1', 'manageMailbox'],
  ['active', ['mail'], 'removed', 'addMailbox'],
  ['active', ['files'], null, 'noMail'],
])(
  'a connection that is %s, for %j and with mailbox %s: %s',
  (status, resources, mailboxId, act) => {
    const connection = { status, resources, mailboxId };
    expect(mailboxConnectionAct(connection, [{ id: 'm1' }])).toBe(act);
  },
);

test.each([
  [{}, ['mail'], false],
  [{}, ['files'], true],
  [{ id: 'm2' }, ['mail'], true],
  [{ authMethod: 'password' }, [], false],
])('a mailbox %o beside a connection for %j lacks its grant: %s', (more, resources, lacks) => {
  const mailbox = { id: 'm1', provider: 'microsoft', authMethod: 'connection', ...more };
  const connection = {
    id: 'c',
    provider: 'microsoft',
    status: 'active',
    account: null,
    runs: true,
  };
  const items = [{ ...connection, resources, mailboxId: 'm1' }];
  expect(mailboxLacksMailGrant(mailbox, { items })).toBe(lacks);
  expect(mailboxLacksMailGrant(mailbox, null)).toBe(false);
});
