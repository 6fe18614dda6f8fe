/*
 * Builds the menu of a document and keeps the state its two entries lead to. Rename merely stores
 * the document in renaming, for a view to react to; Delete hands it to deleting, whose callback
 * removes it and offers the way back in a toast.
 */
import { Confirming } from '../../dialogs/confirming.svelte.ts';
import { delete as trash, rename } from '../../icons/roles.ts';
import type { MenuItemRecord } from '../../menus/record.ts';
import { toast } from '../../toasts/toasts.svelte.ts';
import { deleteDocument } from '../school.svelte.ts';
import type { SchoolDocument } from './sampleDocuments.ts';

/** What can be done with a document, and which one it is being done with. */
export class DocumentActs {
  renaming = $state.raw<SchoolDocument>();
  readonly deleting = new Confirming(async (document: SchoolDocument) => {
    // The function that deleteDocument returns is kept for the Undo button, the one place here
    // from which the deletion is reversed.
    const undo = deleteDocument(document.id);
    toast(`“${document.name}” was deleted`, 'good', { label: 'Undo', run: undo });
  });

  itemsFor(document: SchoolDocument): MenuItemRecord[] {
    return [
      { label: 'Rename', icon: rename, onclick: () => (this.renaming = document) },
      {
        label: 'Delete',
        icon: trash,
        danger: true,
        separator: true,
        // Asks first; the deletion itself stands in the callback given to Confirming.
        onclick: () => this.deleting.ask(document),
      },
    ];
  }
}
