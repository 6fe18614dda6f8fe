export const login = {
  title: 'Apprendre et travailler avec des agents',
  lead: 'Posez une question, confiez un travail, et gardez tout ce qui en naît.',
  language: 'Langue',
  finish: 'Terminer l’inscription',
  otherAccount: 'Utiliser un autre compte',
  unreachable: 'Le service ne répond pas. Vérifiez votre réseau, puis réessayez.',
  inBrowser: 'La connexion se poursuit dans votre navigateur…',
  openAgain: 'Rouvrir le navigateur',
  check: 'J’ai terminé',
  notYet: 'La connexion n’a pas encore abouti. Terminez-la dans votre navigateur.',
  unconfigured:
    'Cette version de Dovrane ne sait pas où se connecter. Vous trouverez la version complète sur le site.',
  site: 'Site de Dovrane',
  madeBy: 'Une création de',
  local: {
    title: 'Se connecter à Dovrane',
    explanation:
      'Ce service local fonctionne sur cet ordinateur. Une adresse e-mail suffit : rien n’est envoyé, et votre compte reste ici.',
    email: 'Adresse e-mail',
    submit: 'Continuer',
    invalidEmail: 'Saisissez une adresse e-mail complète, par exemple nom@exemple.ch.',
  },
} as const;
