import { expect, it, vi } from 'vitest';
import { readArtifactRow } from '#lib/artifacts/records.ts';
import { driveActs } from './driveActs.ts';
import { targetOf, type Picked } from './picked.ts';

vi.mock('#lib/bridge/live/pageReloads.ts', () => ({ pageReloads: {} }));

const artifact = (kind: string, pinned = false) =>
  readArtifactRow({
    id: crypto.randomUUID(),
    kind,
    pinned,
    mainFile: { relPath: 'plan.md', sizeBytes: 4 },
  });
const folder = {
  folderId: crypto.randomUUID(),
  name: 'Flat',
  projectId: null,
  parentFolderId: null,
  position: 0,
};
const place = {
  projectId: undefined,
  folderId: null,
  inTab: true,
  folderHref: (id: string) => id,
  detailsHref: (id: string) => id,
  rename: () => {},
};

it.each([
  ['dvp', 'Pptx Scorm Scorm12 Cmi5 WebPackage'],
  ['dvf', 'WebPackage Scorm Scorm12 Cmi5 HtmlFile'],
])('offers a %s in all formats that it has, whatever it is stored as: %s', (kind, formats) => {
  const made = readArtifactRow({ id: crypto.randomUUID(), kind, title: 'Tides' });
  const [exporting] = driveActs(targetOf({ artifacts: [made], folders: [] }), place);
  const items = exporting?.items ?? [];
  expect(items[0]).toMatchObject({ heading: 'Tides' });
  expect(items.map(({ label }) => label.replace('artifactPanel.format', '')).join(' ')).toBe(
    formats,
  );
});

it.each<[string, Picked, boolean, string]>([
  [
    'a folder',
    { artifacts: [], folders: [folder] },
    false,
    'open share move download rename delete',
  ],
  [
    'a document',
    { artifacts: [artifact('document')], folders: [] },
    false,
    'export attach share move pin open rename project duplicate version details delete',
  ],
  [
    'a picture',
    { artifacts: [artifact('image')], folders: [] },
    false,
    'export share move pin open rename project duplicate details delete',
  ],
  [
    'files',
    { artifacts: [artifact('image'), artifact('document')], folders: [] },
    false,
    'move download pin delete',
  ],
  [
    'a file and a folder',
    { artifacts: [artifact('image')], folders: [folder] },
    false,
    'move download delete',
  ],
  [
    'a whole list with one row',
    { artifacts: [artifact('image')], folders: [] },
    true,
    'move download pin delete',
  ],
])('with %s can be done what fits it', (_, picked, whole, ids) => {
  const acts = driveActs(targetOf(picked), place, whole);
  expect(acts.map(({ id }) => id).join(' ')).toBe(ids);
});
