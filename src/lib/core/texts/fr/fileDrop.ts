export const fileDrop = {
  remove: 'Retirer {{file}}',
  refusedSize: '{{file}} dépasse {{max}}.',
  unitByte: 'octets',
  unitKo: 'Ko',
  unitMo: 'Mo',
  unitGo: 'Go',
} as const;
