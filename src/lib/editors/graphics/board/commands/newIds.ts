/** For shapes, groups, boards and guides that are made here. */
export const newId = (): string => crypto.randomUUID().slice(0, 13);
