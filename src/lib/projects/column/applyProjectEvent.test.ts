import { expect, test } from 'vitest';
import type { ProjectChange } from '#lib/bridge/access/bridgeEvents.ts';
import type { Project } from '#lib/bridge/channels/projects.ts';
import { projectRow } from '../projectRow.ts';
import { applyProjectEvent } from './applyProjectEvent.ts';

const project = (id: string, members: Partial<Project> = {}): Project => ({
  id,
  name: id,
  description: '',
  icon: '',
  dataDir: '',
  status: 'active',
  pinned: id.startsWith('pinned'),
  color: null,
  deadline: null,
  tags: [],
  customInstructions: null,
  etag: null,
  archived: false,
  archivedAt: null,
  createdAt: 0,
  updatedAt: null,
  threadCount: 0,
  artifactCount: 0,
  ...members,
});

const rows = ['pinned1', 'pinned2', 'a', 'b'].map((id) => projectRow(project(id)));
const changed = (record: Project, eventType = 'project.updated') => ({
  projectId: record.id,
  eventType,
  record,
});

test.each<[string, ProjectChange, string[]]>([
  ['renamed', changed(project('b', { name: 'B' })), ['pinned1', 'pinned2', 'a', 'B']],
  ['pinned', changed(project('b', { pinned: true })), ['b', 'pinned1', 'pinned2', 'a']],
  ['unpinned', changed(project('pinned1', { pinned: false })), ['pinned2', 'pinned1', 'a', 'b']],
  ['new', changed(project('c')), ['pinned1', 'pinned2', 'c', 'a', 'b']],
  ['archived', changed(project('a', { archived: true })), ['pinned1', 'pinned2', 'b']],
  ['deleted', changed(project('a'), 'project.deleted'), ['pinned1', 'pinned2', 'b']],
  ['unknown', { projectId: 'a', eventType: 'project.updated' }, ['pinned1', 'pinned2', 'a', 'b']],
])('a project that is %s', (_, change, names) => {
  expect(applyProjectEvent(rows, change).map(({ name }) => name)).toEqual(names);
});
