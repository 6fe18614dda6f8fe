import { page } from '$app/state';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { userProfile } from '#lib/bridge/settings/configStore.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { projectRows } from '#lib/threads/projectsAndThreads.svelte.ts';
import { fromStore } from 'svelte/store';
import { moveChosen } from '../acts/bulkActs.ts';
import { driveActs } from '../acts/driveActs.ts';
import { targetOf, targetOfWhole, type ActTarget } from '../acts/picked.ts';
import type { ArtifactDetails } from '../artifactDetails.ts';
import { folderPathOf } from '../folders.svelte.ts';
import type { LibraryAct, LibraryRow } from '../libraryRow.ts';
import { folderIdOfKey, folderRowKey, type ActScope } from '../selection.ts';
import { opensInTab, viewOfProfile } from '../viewChoices.ts';
import { DriveChoice } from './driveChoice.svelte.ts';
import { activeFilters, driveCrumbs, foldersNamed, foldersOf } from './drivePlaces.ts';
import { artifactRow, folderRow } from './driveRows.ts';
import {
  driveHref,
  driveListRequest,
  isFiltered,
  isSearch,
  NO_FILTERS,
  readDriveState,
  type DriveState,
} from './driveState.ts';
import type { DriveListing } from '../loadDrive.ts';
import { renameRow } from './rename.ts';
import { renewedRows } from './renewedRows.svelte.ts';

const profile = fromStore(userProfile);
const NOTHING: readonly never[] = [];

interface Shown {
  drive: DriveListing | null;
  asOf: string | null;
}

/** What the drive shows and what is done there, for the page that draws it. */
export class DriveView {
  readonly #shown: () => Shown;
  /** The row whose name is being changed. */
  renaming = $state<string>();

  constructor(shown: () => Shown) {
    this.#shown = shown;
  }

  readonly usualView = $derived(viewOfProfile(profile.current));
  readonly state = $derived(readDriveState(page.url, this.usualView));
  readonly inTab = $derived(opensInTab(profile.current));

  readonly #list = $derived.by(() => this.#shown().drive?.list);
  readonly #renewed = renewedRows(() => this.#list?.rows ?? NOTHING);
  readonly #artifacts = $derived(
    new Map(this.#renewed.rows.map((artifact) => [artifact.artifactId, artifact])),
  );
  readonly #allFolders = $derived.by(() => this.#shown().drive?.folders ?? NOTHING);
  readonly #folders = $derived(foldersOf({ state: this.state, folders: this.#allFolders }));

  readonly total = $derived.by(() => this.#list?.total ?? 0);
  readonly fileCount = $derived(this.#renewed.rows.length);
  readonly hasMore = $derived.by(() => this.#list?.next !== null);
  readonly error = $derived.by(() => this.#list?.error ?? null);
  /** The library itself has nothing. */
  readonly isBare = $derived.by(
    () => this.#list?.counts?.all === 0 && this.#allFolders.length === 0,
  );
  /** The open folder was deleted, or never was. */
  readonly isGone = $derived.by(() => {
    const { folder } = this.state;
    const known = this.#shown().drive?.folders;
    if (folder === null || isSearch(this.state) || !known) return false;
    return !known.some(({ folderId }) => folderId === folder);
  });

  readonly #place = $derived({
    state: this.state,
    folders: this.#allFolders,
    projects: projectRows(),
    href: (patch: Partial<DriveState>) => this.href(patch),
    t,
  });
  readonly crumbs = $derived(driveCrumbs(this.#place));
  /** The names of the folders that a file lies in, which need not be open: a search looks everywhere. */
  readonly placeOf = ({ artifact }: Pick<ArtifactDetails, 'artifact'>) =>
    artifact?.permission === 'owner'
      ? [
          t('library.mine'),
          ...folderPathOf(this.#allFolders, artifact.folderId).map(({ name }) => name),
        ].join(' › ')
      : undefined;
  readonly filters = $derived(activeFilters(this.#place));
  readonly foldersFound = $derived(foldersNamed(this.#place));

  readonly #access = $derived.by(() => {
    const items = this.#shown().drive?.access;
    return items ? new Map(items.map((item) => [item.targetId, item])) : null;
  });

  readonly rows = $derived.by((): LibraryRow[] => {
    const writing = {
      t,
      locale: currentLocale(),
      zone: pageZone(),
      access: this.#access,
      counts: this.#list?.counts ?? null,
      folderHref: (folder: string) => this.folderHref(folder),
    };
    return [
      ...this.#folders.map((folder) => folderRow(folder, writing)),
      ...this.#renewed.rows.map((artifact) => artifactRow(artifact, writing)),
    ];
  });

  /** What is the same for all rows needs no column. */
  readonly saysBy = $derived(new Set(this.rows.flatMap(({ by }) => by ?? [])).size > 1);
  readonly saysAccess = $derived(this.rows.some(({ access }) => access?.shared));

  /** Names what is listed, in whatever order. */
  readonly #filter = $derived.by(() => {
    const { sort: _, dir: __, ...filter } = driveListRequest(this.state);
    return filter;
  });
  readonly listKey = $derived(JSON.stringify(this.#filter));

  readonly choice = new DriveChoice(() => {
    return {
      key: this.listKey,
      request: this.#filter,
      asOf: this.#shown().asOf,
      visible: this.rows.map(({ key }) => key),
      total: this.total + this.#folders.length,
    };
  });

  href(patch: Partial<DriveState> = {}): string {
    return driveHref(this.state, patch, this.usualView);
  }

  /** A folder shows what is in it, whatever was searched before. */
  folderHref(folder: string): string {
    return this.href({ folder, q: '', pinned: false });
  }

  detailsHref(artifactId: string): string {
    return this.href({ details: bareArtifactId(artifactId), start: this.state.start });
  }

  readonly resetHref = $derived(isFiltered(this.state) ? this.href(NO_FILTERS) : undefined);

  /** Where something new is put. */
  readonly newPlace = $derived({
    folderId: this.state.folder,
    projectId: this.#projectId ?? null,
  });

  /** Null outside any project, undefined for all. */
  get #projectId(): string | null | undefined {
    const { project, folder } = this.state;
    const own = this.#allFolders.find(({ folderId }) => folderId === folder);
    if (own) return own.projectId;
    return project === 'none' ? null : (project ?? undefined);
  }

  artifactOf(key: string) {
    return this.#artifacts.get(key);
  }

  /** The row of an artefact that an address names. */
  rowOf(id: string): LibraryRow | undefined {
    return this.rows.find(({ key }) => bareArtifactId(key) === bareArtifactId(id));
  }

  actsOn(rows: readonly LibraryRow[], scope: ActScope): LibraryAct[] {
    const place = {
      projectId: this.#projectId,
      folderId: isSearch(this.state) ? undefined : this.state.folder,
      inTab: this.inTab,
      folderHref: (folder: string) => this.folderHref(folder),
      detailsHref: (id: string) => this.detailsHref(id),
      rename: (key: string) => (this.renaming = key),
    };
    const whole = scope === 'choice' && this.choice.whole !== null;
    return driveActs(this.#targetOf(rows, scope), place, whole);
  }

  move(rows: readonly LibraryRow[], scope: ActScope, folderId: string | null): void {
    const folder = this.#allFolders.find((one) => one.folderId === folderId);
    void moveChosen(this.#targetOf(rows, scope), folderId, folder?.name ?? t('library.mine'));
  }

  async rename({ key }: LibraryRow, name: string | null): Promise<void> {
    this.renaming = undefined;
    if (name === null) return;
    if ((await renameRow(key, name)) && folderIdOfKey(key) === null) {
      this.#renewed.renew(key, { title: name });
    }
  }

  #targetOf(rows: readonly LibraryRow[], scope: ActScope): ActTarget {
    const keys = new Set(rows.map(({ key }) => key));
    const picked = {
      artifacts: [...this.#artifacts.values()].filter(({ artifactId }) => keys.has(artifactId)),
      folders: this.#folders.filter(({ folderId }) => keys.has(folderRowKey(folderId))),
    };
    const { whole, exceptions: except, count: n = 0 } = this.choice;
    if (scope === 'choice' && whole) {
      return targetOfWhole(picked, { whole, except, n }, (kept) => this.#keep(kept));
    }
    // An act on a single row leaves the others chosen.
    return targetOf(picked, (kept) => {
      if (scope === 'choice' || kept.length > 0) this.#keep(kept);
    });
  }

  /** What an act left as it was is chosen from then on. */
  #keep(kept: readonly string[]): void {
    const keys = new Set(kept.map(bareArtifactId));
    const rows = this.rows.filter(({ key }) => keys.has(bareArtifactId(key)));
    this.choice.choose(new Set(rows.map(({ key }) => key)), 'replace');
  }
}
