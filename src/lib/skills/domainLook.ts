import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import { discussion, draft, folder, search, workshop } from '@dovrane/ui/icons/roles.ts';
import type { SkillDomain } from './channels.ts';

/** The sign of a domain, and of each skill in it. */
export const DOMAIN_ICONS: Readonly<Record<SkillDomain, IconSource>> = {
  engineering: workshop,
  analysis: search,
  production: draft,
  interaction: discussion,
  ingestion: folder,
};
