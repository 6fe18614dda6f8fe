import type { Scenario, Values, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { asksForNewWork } from '../../runs/request.ts';

// All in plain letters.

const BUDGET =
  /(?<!\p{L})(budget\p{L}*|kostenplan|finanzplan|presupuesto|orcamento|preventivo|bilancio|(spread|work)sheet|excel|tabellenkalkulation|tableur|foglio di calcolo|hoja de calculo|folha de calculo|xlsx)(?!\p{L})/u;

const NEW =
  /(?<!\p{L})(plan|writ|mak|creat|draft|prepar|produc|generat|genera|gener|need|redig|ecri|fai[st]|etabl|schreib|erstell|mach|brauch|scriv|crea|cria|fammi|haz|faz|faca|elabor|budget|presupuesto|orcamento|preventivo)\p{L}*/u;

const COLUMN = /(?<!\p{L})(column|colonne|spalte|colonna|columna|coluna)(?!\p{L})/u;

const TITLE: Words = {
  en: 'Budget: {{subject}}',
  fr: 'Budget : {{subject}}',
  de: 'Budget: {{subject}}',
  it: 'Preventivo: {{subject}}',
  es: 'Presupuesto: {{subject}}',
  pt: 'Orçamento: {{subject}}',
};

const COSTS = words('Dépenses', 'Costs', 'Ausgaben', 'Spese', 'Gastos', 'Despesas');
const INCOME = words('Recettes', 'Income', 'Einnahmen', 'Entrate', 'Ingresos', 'Receitas');
const OVERVIEW = words('Aperçu', 'Overview', 'Übersicht', 'Riepilogo', 'Resumen', 'Resumo');
const WHAT = words('Poste', 'Item', 'Posten', 'Voce', 'Concepto', 'Rubrica');
const AMOUNT = words('Montant', 'Amount', 'Betrag', 'Importo', 'Importe', 'Montante');
const TOTAL = words('Total', 'Total', 'Summe', 'Totale', 'Total', 'Total');

/** A formula that names another sheet. */
const from = (sheet: Words, cell: string): Words => {
  const formula = (name: string) => `='${name}'!${cell}`;
  const { fr, en, de, it, es, pt } = sheet;
  return words(
    ...([fr, en, de, it, es, pt].map(formula) as [string, string, string, string, string, string]),
  );
};

const WORKBOOK: Values = {
  title: TITLE,
  sheets: [
    {
      name: COSTS,
      columns: [
        { title: WHAT },
        {
          title: words('Nombre', 'Number', 'Anzahl', 'Quantità', 'Cantidad', 'Quantidade'),
          format: 'number',
        },
        {
          title: words('Prix', 'Price', 'Preis', 'Prezzo', 'Precio', 'Preço'),
          format: 'money',
        },
        { title: AMOUNT, format: 'money' },
      ],
      rows: [
        [words('Trajet', 'Travel', 'Reise', 'Viaggio', 'Viaje', 'Viagem'), 22, 14.5, '=B2*C2'],
        [words('Repas', 'Meals', 'Verpflegung', 'Pasti', 'Comidas', 'Refeições'), 44, 9, '=B3*C3'],
        [
          words('Entrées', 'Tickets', 'Eintritte', 'Ingressi', 'Entradas', 'Entradas'),
          22,
          6,
          '=B4*C4',
        ],
        [
          words('Matériel', 'Material', 'Material', 'Materiale', 'Material', 'Material'),
          1,
          85,
          '=B5*C5',
        ],
        [TOTAL, null, null, '=SUM(D2:D5)'],
      ],
      totals: true,
    },
    {
      name: INCOME,
      columns: [{ title: WHAT }, { title: AMOUNT, format: 'money' }],
      rows: [
        [
          words('Participations', 'Contributions', 'Beiträge', 'Quote', 'Cuotas', 'Contribuições'),
          660,
        ],
        [words('Subvention', 'Grant', 'Zuschuss', 'Contributo', 'Subvención', 'Subsídio'), 250],
        [TOTAL, '=SUM(B2:B3)'],
      ],
      totals: true,
    },
    {
      name: OVERVIEW,
      columns: [{ title: WHAT }, { title: AMOUNT, format: 'money' }],
      rows: [
        [INCOME, from(INCOME, 'B4')],
        [COSTS, from(COSTS, 'D6')],
        [words('Reste', 'Left over', 'Rest', 'Avanzo', 'Resto', 'Saldo'), '=B2-B3'],
      ],
      totals: true,
    },
  ],
};

/** Plans a budget, sheet by sheet, and adds a column when asked. */
export const budget: Scenario = {
  name: 'budget',
  title: 'Plans a budget in three sheets, and adds a column when asked',
  suits: (request) =>
    asksForNewWork(request) && BUDGET.test(request.plain) && NEW.test(request.plain),
  steps: [
    {
      does: 'think',
      words: words(
        'Un budget : d’abord les dépenses, puis les recettes, et un aperçu qui compte avec les deux. Les sommes sont des formules, pour que tout suive quand un nombre change.',
        'A budget: first the costs, then the income, and an overview that counts with both. The sums are formulas, so that everything follows when a number changes.',
        'Ein Budget: zuerst die Ausgaben, dann die Einnahmen und eine Übersicht, die mit beidem rechnet. Die Summen sind Formeln, damit alles folgt, wenn sich eine Zahl ändert.',
        'Un preventivo: prima le spese, poi le entrate e un riepilogo che conta con entrambe. Le somme sono formule, così tutto segue quando cambia un numero.',
        'Un presupuesto: primero los gastos, luego los ingresos y un resumen que cuenta con ambos. Las sumas son fórmulas, para que todo siga cuando cambie un número.',
        'Um orçamento: primeiro as despesas, depois as receitas e um resumo que conta com ambas. As somas são fórmulas, para que tudo acompanhe quando um número muda.',
      ),
    },
    {
      does: 'use',
      tool: 'sheet',
      words: words(
        'Prépare le budget',
        'Plans the budget',
        'Plant das Budget',
        'Prepara il preventivo',
        'Prepara el presupuesto',
        'Prepara o orçamento',
      ),
      with: WORKBOOK,
    },
    {
      does: 'say',
      words: words(
        'Le budget est prêt : les dépenses, les recettes et un aperçu. C’est un exemple écrit d’avance ; les nombres sont à remplacer par les vôtres, et les totaux suivent. Dites-moi s’il faut une colonne de plus.',
        'The budget is ready: costs, income and an overview. It is a written example; put your own numbers in, and the totals follow. Tell me if you need another column.',
        'Das Budget ist bereit: Ausgaben, Einnahmen und eine Übersicht. Es ist ein geschriebenes Beispiel; setzen Sie Ihre Zahlen ein, die Summen folgen. Sagen Sie mir, wenn Sie eine weitere Spalte brauchen.',
        'Il preventivo è pronto: spese, entrate e un riepilogo. È un esempio già scritto; metti i tuoi numeri e i totali seguono. Dimmi se ti serve un’altra colonna.',
        'El presupuesto está listo: gastos, ingresos y un resumen. Es un ejemplo ya escrito; pon tus números y los totales siguen. Dime si necesitas otra columna.',
        'O orçamento está pronto: despesas, receitas e um resumo. É um exemplo já escrito; basta pôr os números certos, e os totais acompanham. Se for precisa mais uma coluna, é só dizer.',
      ),
    },
  ],
  next: [
    {
      name: 'budgetColumn',
      // A second time, it would write over what the person has put there.
      hears: ({ plain }, known) => (COLUMN.test(plain) && !known['changed'] ? known : undefined),
      steps: [
        {
          does: 'use',
          tool: 'change_workbook',
          keeps: 'changed',
          words: words(
            'Ajoute une colonne',
            'Adds a column',
            'Ergänzt eine Spalte',
            'Aggiunge una colonna',
            'Añade una columna',
            'Acrescenta uma coluna',
          ),
          with: {
            artifact: TITLE,
            changes: [
              {
                cell: 'E1',
                value: words('Payé', 'Paid', 'Bezahlt', 'Pagato', 'Pagado', 'Pago'),
              },
              {
                cell: 'F1',
                value: words(
                  'Reste dû',
                  'Still due',
                  'Offen',
                  'Da pagare',
                  'Pendiente',
                  'Em falta',
                ),
              },
              ...[2, 3, 4, 5].flatMap((row) => [
                { cell: `E${row}`, value: 0 },
                { cell: `F${row}`, value: `=D${row}-E${row}` },
              ]),
              { cell: 'E6', value: '=SUM(E2:E5)' },
              { cell: 'F6', value: '=SUM(F2:F5)' },
            ],
          },
        },
        {
          does: 'say',
          when: 'changed',
          words: words(
            'Les dépenses ont une colonne de plus pour ce qui est payé, et une qui dit ce qui reste dû. Pour une colonne exactement comme vous la décrivez, il me faudrait un modèle de langage.',
            'The costs have a new column for what is paid, and one that tells what is still due. For a column exactly as you describe it, I’d need a language model.',
            'Die Ausgaben haben eine neue Spalte für das Bezahlte und eine, die sagt, was noch offen ist. Für eine Spalte genau nach Ihrer Beschreibung bräuchte ich ein Sprachmodell.',
            'Le spese hanno una colonna in più per ciò che è pagato e una che dice quanto resta da pagare. Per una colonna esattamente come la descrivi mi servirebbe un modello linguistico.',
            'Los gastos tienen una columna nueva para lo pagado y otra que dice lo pendiente. Para una columna exactamente como la describes, necesitaría un modelo de lenguaje.',
            'As despesas têm mais uma coluna para o que está pago e outra que diz o que falta. Para uma coluna exatamente como foi descrita, precisaria de um modelo de linguagem.',
          ),
        },
        {
          does: 'say',
          unless: 'changed',
          words: words(
            'Je n’ai pas pu modifier le budget : il n’est plus là, ou vous ne pouvez que le lire.',
            'I couldn’t change the budget: it is gone, or you may only read it.',
            'Ich konnte das Budget nicht ändern: Es ist nicht mehr da, oder Sie dürfen es nur lesen.',
            'Non ho potuto modificare il preventivo: non c’è più, oppure puoi solo leggerlo.',
            'No he podido cambiar el presupuesto: ya no está, o solo puedes leerlo.',
            'Não consegui alterar o orçamento: já não está lá, ou só pode ser lido.',
          ),
        },
      ],
    },
  ],
};
