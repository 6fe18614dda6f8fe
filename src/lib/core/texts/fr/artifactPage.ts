export const artifactPage = {
  kind: {
    dvg: 'Dessin',
  },
  notFound: 'Il a été supprimé, ou il n’est pas partagé avec vous.',
  rateLimited: 'Trop de demandes à la fois. Patientez un instant, puis réessayez.',
} as const;
