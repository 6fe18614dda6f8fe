export const runPanel = {
  tokensEstimated: '{{n}} tokens au total, selon l’estimation',
} as const;
