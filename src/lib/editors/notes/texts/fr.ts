export default {
  notes: {
    add: 'Ajouter une note',
    note: 'Note',
  },
};
