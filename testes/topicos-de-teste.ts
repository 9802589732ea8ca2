/**
 * Um catálogo pequeno, com tudo o que um tópico pode ter, para que os testes não dependam do texto do curso.
 *
 * Os testes de módulos usam `areas` e `desafios` diretamente. Na página que os testes do navegador abrem, e em
 * `npm run foto -- --teste`, este arquivo toma o lugar de `public/content/index.ts`.
 */

import { labs } from '../public/src/labs';
import type { Area, Desafio, Exercicio, Questao, Topico, TopicoEmBreve } from '../public/src/tipos';

/**
 * Builds an exercise that is complete by itself; `resto` is spread last, so it can replace any
 * default, and a list such as `casos` is replaced whole, not merged. The first two cases carry
 * only an input: by the solution, 21 gives 42 and -4 gives -8. The third also writes its expected
 * output, and 0 suits both the double and the triple, which lets `rl-03` keep these cases with a
 * different solution. Changing that default to a nonzero input with a fixed answer would break
 * `rl-03`.
 */
const exercicio = (id: string, titulo: string, resto: Partial<Exercicio> = {}): Exercicio => ({
  id,
  titulo,
  nivel: 'aquecimento',
  modo: 'stdin',
  enunciado: '<p>Leia um número inteiro e imprima o <strong>dobro</strong> dele.</p>',
  setup: '',
  casos: [{ stdin: '21' }, { stdin: '-4' }, { stdin: '0', esperado: '0' }],
  tolerancia: null,
  template: '# Leia o número com int(input())\n',
  dica: 'Multiplique por 2.',
  solucao: 'print(2 * int(input()))',
  ...resto,
});

/**
 * Puts the right alternative at index 0 and the three wrong ones after it; the tuple type makes a
 * call with two or four wrong texts fail type checking. The statement is inserted as markup, so it
 * may hold tags such as <code>. Only the right explanation has the word "Correta", so an
 * alternative can be told apart by its text and not just by its position.
 */
const questao = (
  id: string,
  enunciado: string,
  certa: string,
  erradas: [string, string, string],
): Questao => ({
  id,
  enunciado: `<p>${enunciado}</p>`,
  correta: 0,
  alternativas: [
    { texto: certa, explicacao: `Correta: ${certa} é o que a definição diz.` },
    ...erradas.map((texto) => ({ texto, explicacao: `${texto} é outra medida.` })),
  ],
});

/**
 * The smallest topic that still counts as ready: one exercise, no laboratories and no `questoes`
 * key at all. The home page test relies on that absence, since the line for this area ends at the
 * exercises and says nothing of questions.
 */
const correlacao: Topico = {
  id: 'correlacao',
  titulo: 'Correlação (Pearson)',
  grupo: 'Probabilidade e distribuições',
  labs: [],
  teoria: '<h2>O que a correlação mede</h2><p>O quanto duas variáveis variam juntas.</p>',
  exercicios: [exercicio('corr-01', 'O dobro')],
};

/**
 * The fullest topic, with guided steps, references, theory with a formula, a figure and a table,
 * one exercise of each level used here, and questions. The numbers must stay in step with the
 * checks: the grades add up to 40.5, and 40.5 / 5 is the 8.1 that the first step compares within
 * 1e-9. In `rl-02` the tolerance is there because 0.1 + 0.2 is not exactly 0.3 in floating point,
 * and the empty list covers a sum of 0. The home page test counts the three exercises and two
 * questions.
 */
const regressao: Topico = {
  id: 'regressao-linear',
  titulo: 'Regressão Linear',
  grupo: 'Supervisionados',
  labs: ['regressao-linear'],
  tituloDesafios: 'Projeto guiado: notas e horas de estudo',
  desafiosLab: [
    {
      id: 'proj-rl-01',
      titulo: 'A média das notas',
      enunciado: '<p>Guarde em <code>media</code> a média da lista <code>notas</code>.</p>',
      setup: 'notas = [7, 8.5, 6, 9, 10]',
      template: 'media = None\n',
      dica: 'Some e divida pela quantidade.',
      solucao: 'media = sum(notas) / len(notas)',
      verificacao: "_checar('media é a média das notas', lambda: abs(media - 8.1) < 1e-9)",
    },
    {
      id: 'proj-rl-02',
      titulo: 'A maior nota',
      enunciado: '<p>Guarde em <code>maior</code> a maior nota.</p>',
      setup: 'notas = [7, 8.5, 6, 9, 10]',
      template: 'maior = None\n',
      dica: 'Use max().',
      solucao: 'maior = max(notas)',
      verificacao: "_checar('maior é a maior nota', lambda: maior == 10)",
    },
  ],
  referencias: [
    { titulo: 'Regressão linear', fonte: 'Wikipédia', url: 'https://pt.wikipedia.org/', idioma: 'pt' },
    { titulo: 'Linear models', fonte: 'scikit-learn', url: 'https://scikit-learn.org/', idioma: 'en' },
  ],
  teoria: `
    <p>A regressão linear procura a reta que passa <strong>mais perto</strong> dos pontos.</p>
    <h2>A reta</h2>
    <p>Ela tem uma inclinação <code>a</code> e um intercepto <code>b</code>:</p>
    <div class="formula">y = a·x + b</div>
    <div class="destaque"><p>Cada hora a mais de estudo soma <code>a</code> pontos à nota prevista.</p></div>
    <figure class="figura larga">
      <svg viewBox="0 0 560 200" role="img" aria-label="Uma reta que sobe da esquerda para a direita">
        <line x1="40" y1="170" x2="520" y2="30" stroke="var(--serie-1)" stroke-width="3"/>
        <text x="280" y="190" text-anchor="middle">horas de estudo</text>
      </svg>
      <figcaption>A nota prevista sobe com as horas.</figcaption>
    </figure>
    <h2>O erro</h2>
    <table>
      <thead><tr><th>Horas</th><th>Nota</th><th>Prevista</th><th>Erro</th></tr></thead>
      <tbody><tr><td>2</td><td>4,1</td><td>4,3</td><td>−0,2</td></tr></tbody>
    </table>
    <pre><code>from sklearn.linear_model import LinearRegression
modelo = LinearRegression().fit(X, y)</code></pre>`,
  exercicios: [
    exercicio('rl-01', 'O dobro'),
    exercicio('rl-02', 'A soma da lista', {
      nivel: 'pratica',
      modo: 'variaveis',
      enunciado: '<p>Imprima a soma de <code>valores</code>.</p>',
      casos: [{ setup: 'valores = [0.1, 0.2]' }, { setup: 'valores = []' }],
      tolerancia: 1e-6,
      template: '# valores já existe\n',
      dica: 'Use sum().',
      solucao: 'print(sum(valores))',
    }),
    exercicio('rl-03', 'O triplo', {
      nivel: 'caso-real',
      enunciado: '<p>Leia um número inteiro e imprima o triplo.</p>',
      dica: 'Multiplique por 3.',
      solucao: 'print(3 * int(input()))',
    }),
  ],
  questoes: [
    questao('rl-q1', 'O que é o resíduo de um ponto?', 'A diferença entre o valor real e o previsto', [
      'A inclinação da reta',
      'O intercepto',
      'A quantidade de pontos',
    ]),
    questao('rl-q2', 'O que o coeficiente <code>a</code> diz?', 'Quanto y muda quando x aumenta 1', [
      'O valor de y quando x é 0',
      'O erro médio',
      'A correlação',
    ]),
  ],
};

/** O primeiro laboratório não existe: a página avisa e mostra os seguintes. */
const svm: Topico = {
  id: 'svm',
  titulo: 'SVM (Máquina de Vetores de Suporte)',
  grupo: 'Supervisionados',
  labs: ['laboratorio-que-nao-existe', 'regressao-linear'],
  teoria: '<h2>A margem</h2><p>A maior faixa vazia entre as classes.</p>',
  exercicios: [],
  questoes: [],
};

/** Os laboratórios do curso inteiro numa aba só, para os testes que passam por todos. */
const todosOsLaboratorios: Topico = {
  id: 'todos-os-laboratorios',
  titulo: 'Todos os laboratórios',
  grupo: 'Supervisionados',
  labs: Object.keys(labs),
  teoria: '<h2>Laboratórios</h2>',
  exercicios: [],
};

/**
 * With `emBreve: true` and no content fields, this entry is dropped by `pronto`. The tests use it
 * both as a greyed item in the menu and as a last visited id for which the home page must offer no
 * link.
 */
const kMeans: TopicoEmBreve = {
  id: 'k-means',
  titulo: 'K-Means',
  grupo: 'Não supervisionados',
  emBreve: true,
};

/**
 * The four areas cover one ready topic, a mix of ready and coming topics, no topics, and only a
 * coming one. The order is part of the contract: the menu test picks the areas by position, and
 * the home page test expects Estatística before Machine Learning. Adding a topic or an exercise
 * changes totals such as 0/3 that those tests compare as text.
 */
export const areas: Area[] = [
  { id: 'estatistica', icone: '📊', titulo: 'Estatística', topicos: [correlacao] },
  {
    id: 'ml',
    icone: '🤖',
    titulo: 'Machine Learning',
    topicos: [regressao, svm, todosOsLaboratorios, kMeans],
  },
  { id: 'visao', icone: '👁️', titulo: 'Visão computacional', topicos: [] },
  {
    id: 'mlops',
    icone: '🚀',
    titulo: 'MLOps e produção',
    topicos: [{ id: 'testes-ml', titulo: 'Testes de ML', grupo: 'Qualidade', emBreve: true }],
  },
];

/**
 * A challenge has the shape of a topic, but its exercises are counted as steps. The first is
 * judged by `verificacao` and needs neither input nor setup, hence the single empty case; the
 * second keeps the default input cases. Its id goes into the same progress marks as topic ids, so
 * it must not repeat one of them.
 */
export const desafios: Desafio[] = [
  {
    id: 'projeto-zero',
    titulo: 'Projeto do zero',
    grupo: 'Desafios',
    labs: [],
    teoria: '<p>Da tabela ao modelo, em <strong>duas etapas</strong>.</p>',
    exercicios: [
      exercicio('pz-01', 'Ler a tabela', {
        modo: 'verificacao',
        nivel: 'caso-real',
        enunciado: '<p>Guarde em <code>clientes</code> a tabela <code>/dados/clientes.csv</code>.</p>',
        casos: [{}],
        template: 'import pandas as pd\n\nclientes = None\n',
        dica: 'pd.read_csv lê o arquivo.',
        solucao: "import pandas as pd\nclientes = pd.read_csv('/dados/clientes.csv')",
        verificacao: "_checar('clientes tem a coluna cancelou', lambda: 'cancelou' in clientes.columns)",
      }),
      exercicio('pz-02', 'O dobro'),
    ],
  },
];

/**
 * A ready topic leaves `emBreve` out, so the negation of undefined gives true; a coming one has
 * true and gives false. The type predicate lets `filter` return `Topico[]` without a cast.
 */
export const pronto = (topico: Topico | TopicoEmBreve): topico is Topico => !topico.emBreve;

/**
 * Keeps the order of the catalogue, with challenges last. Here that gives five entries: four ready
 * topics and one challenge, while `k-means` and `testes-ml` are left out. The array is new on each
 * call, but the topics in it are shared with `areas` and `desafios`.
 */
export const todosTopicosProntos = (): Topico[] => [
  ...areas.flatMap((area) => area.topicos).filter(pronto),
  ...desafios,
];
