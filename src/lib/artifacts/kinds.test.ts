import { afterAll, expect, test } from 'vitest';
import type { Area } from '#lib/area/area.ts';
import { EDITOR_KINDS, findArtifactViews } from '#lib/area/artifactViews.ts';
import { joinKinds } from '#lib/area/kinds.ts';
import { hasTranslation } from '#lib/core/translate.svelte.ts';
import { sheets } from '#lib/editors/sheets/area.ts';
import { KIND_FILTERS, kindFilterOf } from '#lib/library/kindFilters.ts';
import { joinAreas } from '#lib/shell/startUp/joinAreas.ts';
import { convertTargets } from './convertTargets.ts';
import { formatOf } from './editorKinds.ts';
import { bringKindNames } from './kindNames.ts';
import { artifactGlyphOf, VERSIONED_KINDS } from './kinds.ts';
import { viewSlotOf } from './panel/viewSlot.ts';
import { readArtifact } from './records.ts';

afterAll(joinAreas);

test('formats, filters and versioned kinds stand in their order', async () => {
  await findArtifactViews();
  expect([...EDITOR_KINDS.keys()].join(' ')).toBe('docx md xlsx dvp dvf dvg notes html');
  const filters = 'all dvp dvf repo document image dvg html video audio';
  expect(KIND_FILTERS.map(({ value }) => value).join(' ')).toBe(filters);
  expect(VERSIONED_KINDS).toEqual(['dvp', 'dvf', 'dvg', 'document']);
});

test('a new kind, and a new format of documents, need nothing but an area', async () => {
  const load = () => Promise.reject(new Error('Nobody opens it here.'));
  const proofs: Area = {
    ...sheets,
    kinds: [
      {
        kind: 'proof',
        labelKey: 'sheets.new',
        glyph: 'lesson',
        hue: 'flow',
        filter: { labelKey: 'sheets.new' },
        category: 'proof',
        convertsTo: [{ labelKey: 'artifactPanel.formatPdf', endings: ['pdf'] }],
      },
    ],
    opens: async () => ({
      editors: [
        {
          id: 'tex',
          mode: 'edit',
          kind: 'document',
          reads: [null],
          writes: null,
          room: false,
          review: false,
          path: '/proofs',
          name: 'Proofs',
          load,
        },
      ],
      panelViews: [{ of: '.tex', load }],
    }),
  };
  joinKinds([proofs]);
  expect(hasTranslation('sheets.new')).toBe(false);
  await Promise.all([findArtifactViews(), bringKindNames()]);
  expect(hasTranslation('sheets.new')).toBe(true);
  expect(artifactGlyphOf('proof', 'a.pdf')).toBe('lesson');
  expect([kindFilterOf('proof'), kindFilterOf('dvp')]).toEqual(['proof', null]);
  expect(convertTargets('proof', 'a.tex')).toEqual(['artifactPanel.formatPdf']);
  expect(formatOf('document', 'a.tex')).toBe('tex');
  const text = readArtifact({ id: '1', kind: 'document', metadata: { primaryFile: 'a.TEX' } });
  expect(viewSlotOf(text)?.of).toBe('.tex');
});
