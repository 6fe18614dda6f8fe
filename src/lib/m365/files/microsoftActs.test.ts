/*
 * Checks which acts are offered for a choice, in which order, and where their links lead. `actsOn`
 * supplies a page whose callbacks do nothing, so the acts returned are all that is compared.
 */
import { expect, test } from 'vitest';
import { joinChannels } from '#lib/bridge/channels/areaChannels.ts';
import { hrefWith } from '@dovrane/ui/address/query.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { m365 } from '../area.ts';
import type { ListedItem } from '../m365Sharing.ts';
import { microsoftActsOn } from './microsoftActs.ts';

// `microsoftActsOn` asks whether channels are available before it offers to attach or rename, so
// they are joined before the first test.
joinChannels([m365.channels]);

const t: Translate = (...[key]) => key;
/**
 * Carries an old `link`, to show that it is replaced or removed while `view` stays.
 */
const address = new URL('http://client/library/onedrive?view=grid&link=old');

function actsOn(items: readonly ListedItem[]) {
  return microsoftActsOn(items, {
    t,
    reading: false,
    // Stands in for the real rule with the version alone; an `eTag` of null plays somebody else's
    // file.
    isDeletable: ({ eTag }) => eTag !== null,
    hrefOf: ({ webUrl }) => webUrl ?? undefined,
    hrefWith: (members) => hrefWith(address, members),
    askToDelete: () => {},
    rename: () => {},
    opened: () => {},
  });
}

const file: ListedItem = {
  driveId: 'd',
  itemId: 'i',
  name: 'Plan.docx',
  kind: 'file',
  webUrl: '/there',
  eTag: 'e',
  shared: false,
  folderPath: '',
  lastModified: null,
  modifiedBy: null,
  childCount: null,
  size: 1,
};
const folder: ListedItem = { ...file, kind: 'folder' };

// Acts on one item vanish as soon as two are chosen, and a single folder among files takes
// `attach` away.
test.each([
  ['a file', [file], 'attach link import open rename details delete'],
  ['the file of somebody else', [{ ...file, eTag: null }], 'attach link import open details'],
  ['a folder', [folder], 'open rename delete'],
  ['several files', [file, file], 'attach delete'],
  ['files and folders', [file, folder], 'delete'],
  ['nothing', [], ''],
])('%s offers %s', (_, items, ids) => {
  expect(
    actsOn(items)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(ids);
});

test('acts lead where they say', () => {
  const hrefs = Object.fromEntries(actsOn([file]).map(({ id, href }) => [id, href]));
  expect(hrefs).toMatchObject({
    attach: '/?microsoft=d%3Ai',
    import: '/library/onedrive?view=grid&link=d%3Ai&as=copy',
    details: '/library/onedrive?view=grid&details=d%3Ai',
  });
  // 21 files are over the limit: the act stays visible but is disabled and says why.
  const [attach] = actsOn(Array.from({ length: 21 }, () => file));
  expect(attach).toMatchObject({ disabled: true, reason: 'library.attachTooMany' });
});
