export const fileViewer = {
  audioUnplayable: 'Ce son ne peut pas être lu ici.',
} as const;
