import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  skills: {
    search: 'Buscar habilidades',
    domains: 'Ámbito',
    domain: {
      all: 'Todas',
      engineering: 'Técnica',
      analysis: 'Análisis',
      production: 'Creación',
      interaction: 'Intercambio',
      ingestion: 'Archivos',
    },
    enabledOnly: 'Solo activas',
    version: 'Versión {{version}}',
    details: 'Uso y herramientas',
    use: 'Cuándo usarla',
    tools: 'Herramientas que usa',
    moreTools: '+{{n}}',
    notSaved: 'No se ha podido guardar el cambio. Inténtalo de nuevo.',
    notServed: 'Las habilidades no están disponibles aquí.',
    none: 'Los agentes aún no tienen habilidades.',
    noMatch: 'Ninguna habilidad coincide con estos filtros.',
    unread: 'No se han podido cargar las habilidades.',
  },
});
