import type { TextKey } from '#lib/core/texts/dictionary.ts';
import { legalPageHref1, legalPageHref2, legalPageHref3 } from '#lib/core/routes/legal.ts';

/** The documents in the order in which they are offered. */
export const LEGAL_DOCUMENTS = ['notice', 'privacy', 'terms'] as const;
export type LegalDocumentId = (typeof LEGAL_DOCUMENTS)[number];

export const LEGAL_PAGES: Record<LegalDocumentId, { href: string; titleKey: TextKey }> = {
  notice: { href: legalPageHref1(), titleKey: 'legal.notice.title' },
  privacy: { href: legalPageHref2(), titleKey: 'legal.privacy.title' },
  terms: { href: legalPageHref3(), titleKey: 'legal.terms.title' },
};

export interface LegalSection {
  /** Also the fragment of its address. */
  id: string;
  /** How many paragraphs it has, how many items in a list below them, how many paragraphs after it. */
  paras: number;
  items: number;
  after: number;
}

export const LEGAL_SECTIONS: Record<LegalDocumentId, readonly LegalSection[]> = {
  notice: [section('operator', 1, 5, 1), section('software', 1), section('content', 3)],
  privacy: [
    section('responsible', 2),
    section('data', 0, 7),
    section('purposes', 2),
    section('agents', 3),
    section('recipients', 0, 4, 2),
    section('device', 1, 3, 1),
    section('retention', 2),
    section('security', 1),
    section('rights', 1, 4, 2),
    section('changes', 1),
  ],
  terms: [
    section('service', 2),
    section('account', 2),
    section('conduct', 1, 4, 1),
    section('agents', 3),
    section('content', 2),
    section('availability', 2),
    section('price', 1),
    section('end', 2),
    section('liability', 1),
    section('law', 2),
  ],
};

function section(id: string, paras: number, items = 0, after = 0): LegalSection {
  return { id, paras, items, after };
}
