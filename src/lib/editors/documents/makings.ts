import { doc } from '@dovrane/ui/icons/fileKind.ts';
import { text } from '@dovrane/ui/icons/roles.ts';
import type { Making } from '#lib/area/making.ts';

export const documentMakings: readonly Making[] = [
  {
    labelKey: 'documents.newDocument',
    titleKey: 'documents.untitledDocument',
    icon: doc,
    kind: 'document',
    format: 'docx',
  },
  {
    labelKey: 'documents.newText',
    titleKey: 'documents.untitledText',
    icon: text,
    kind: 'document',
    format: 'md',
  },
];
