export const programs = {
  follow: {
    gone: 'Cette personne a quitté le programme, ou ne partage plus sa progression avec vous.',
  },
} as const;
