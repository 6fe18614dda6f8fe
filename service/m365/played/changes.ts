import type { Service } from '../../common/service.ts';
import { personName, type PlayedAccount } from './accounts.ts';
import { fault, NOT_FOUND, type Fault } from './fault.ts';
import {
  addItem,
  childNamed,
  eTagOf,
  findItem,
  growBy,
  nameKey,
  withAllBelow,
  type Item,
} from './items.ts';

type Changed = { ok: true; item: Item } | Fault;

/** Who changes what, and the version that they have seen. */
export interface Change {
  item: Item;
  by: string;
  ifMatch: string | undefined;
}

/** Into the bin. A folder goes only when everything in it may go. */
export function deleteItem(service: Service, { item, ifMatch }: Change): { ok: true } | Fault {
  const inTheWay =
    refuseStale(item, ifMatch) ?? refuseHeld(item.isFolder ? withAllBelow(service, item) : [item]);
  if (inTheWay) return inTheWay;
  service.database.transaction(() => {
    growBy(service, item.parentId, -item.size);
    service.database.sql.run`UPDATE played_items SET deleted_at = ${service.clock.now()}
      WHERE id = ${item.id}`;
  });
  return { ok: true };
}

/** Takes it out of the bin again, under another name when its own is taken. */
export function restoreItem(service: Service, item: Item): void {
  if (item.parentId === null || item.deletedAt === null) return;
  const taken = childNamed(service, item.parentId, item.name);
  const name = taken ? item.name.replace(/(\.\w+)?$/, ` (${item.version})$1`) : item.name;
  service.database.sql.run`UPDATE played_items
    SET deleted_at = NULL, name = ${name}, name_key = ${nameKey(name)} WHERE id = ${item.id}`;
  growBy(service, item.parentId, item.size);
}

interface Wish {
  name?: string | undefined;
  parentId?: string | undefined;
}

/** Gives it another name, another folder, or both. */
export function placeItem(service: Service, { item, by, ifMatch }: Change, wish: Wish): Changed {
  const { name = item.name, parentId = item.parentId } = wish;
  const parent = parentId === null ? undefined : findItem(service, item.driveId, parentId);
  if (!parent?.isFolder) return NOT_FOUND;
  const below = item.isFolder ? withAllBelow(service, item) : [item];
  const namesake = childNamed(service, parent.id, name);
  const inTheWay =
    refuseStale(item, ifMatch) ??
    refuseName(name) ??
    refuseHeld(below) ??
    (below.some(({ id }) => id === parent.id) ? fault(400, 'invalidRequest') : undefined) ??
    (namesake && namesake.id !== item.id ? NAME_TAKEN : undefined);
  if (inTheWay) return inTheWay;
  const now = service.clock.now();
  const renamed = name !== item.name;
  service.database.transaction(() => {
    if (parent.id !== item.parentId) {
      growBy(service, item.parentId, -item.size);
      growBy(service, parent.id, item.size);
    }
    service.database.sql.run`UPDATE played_items SET name = ${name}, name_key = ${nameKey(name)},
        parent_id = ${parent.id}, version = version + 1, modified_at = ${now}, modified_by = ${by},
        named_at = ${renamed ? now : item.namedAt},
        former_name = ${renamed ? item.name : item.formerName}
      WHERE id = ${item.id}`;
  });
  return changed(service, item);
}

export interface Content {
  sha256: string;
  size: number;
}

/** A new file, or the next version of the one that has the name already. */
export function writeFile(
  service: Service,
  account: PlayedAccount,
  { parent, name, content, replaces }: FileWrite,
): Changed {
  const refused = refuseName(name);
  if (refused) return refused;
  if (account.isFull) return fault(507, 'quotaLimitReached');
  const by = personName(account.email);
  const there = childNamed(service, parent.id, name);
  if (!there) {
    const { driveId } = parent;
    const id = addItem(service, { driveId, parentId: parent.id, name, modifiedBy: by, ...content });
    const item = findItem(service, driveId, id);
    return item ? { ok: true, item } : NOT_FOUND;
  }
  if (!replaces || there.isFolder) return NAME_TAKEN;
  return refuseHeld([there]) ?? writeVersion(service, there, by, content);
}

interface FileWrite {
  parent: Item;
  name: string;
  content: Content;
  /** Without it, a file of this name stands in the way. */
  replaces: boolean;
}

/** The content stays when none is given, as after a change that only touches the file. */
export function writeVersion(
  service: Service,
  item: Item,
  by: string,
  { sha256, size }: Pick<Item, 'sha256' | 'size'> = item,
): Changed {
  const { sql } = service.database;
  service.database.transaction(() => {
    sql.run`INSERT INTO played_versions (item_id, version, at, by, size, sha256)
      VALUES (${item.id}, ${item.version}, ${item.modifiedAt}, ${item.modifiedBy}, ${item.size},
        ${item.sha256})`;
    growBy(service, item.id, size - item.size);
    sql.run`UPDATE played_items SET version = version + 1, sha256 = ${sha256},
        modified_at = ${service.clock.now()}, modified_by = ${by}
      WHERE id = ${item.id}`;
  });
  return changed(service, item);
}

function changed(service: Service, { driveId, id }: Item): Changed {
  const item = findItem(service, driveId, id);
  return item ? { ok: true, item } : NOT_FOUND;
}

const NAME_TAKEN = fault(409, 'nameAlreadyExists');

function refuseStale(item: Item, ifMatch: string | undefined): Fault | undefined {
  const isStale = ifMatch !== undefined && ifMatch !== '*' && ifMatch !== eTagOf(item);
  return isStale ? fault(412, 'resourceModified') : undefined;
}

/** What a colleague has open stays, and so does the folder around it. */
function refuseHeld(items: readonly Item[]): Fault | undefined {
  if (items.some(({ isRetained }) => isRetained)) {
    return fault(403, 'accessDenied', { inner: 'itemRetained' });
  }
  return items.some(({ openedBy }) => openedBy !== null) ? fault(423, 'resourceLocked') : undefined;
}

function refuseName(name: string): Fault | undefined {
  const fits = name !== '' && name.length <= 250 && !/["*:<>?/\\|]|^\s|\s$/.test(name);
  return fits ? undefined : fault(400, 'invalidRequest', { inner: 'invalidName' });
}
