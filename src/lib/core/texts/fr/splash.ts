export const splash = {
  workspace: 'L’atelier pour apprendre et travailler avec des agents',
  signIn: 'Se connecter',
} as const;
