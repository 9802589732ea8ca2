import type { Exercicio } from '../../src/tipos';

interface Etapa {
  /** Sem o "Etapa 3: ", que vem da posição na lista. */
  titulo: string;
  /** HTML. Os nomes que o estudante deve criar ficam em negrito. */
  enunciado: string;
  dica: string;
  verificacao: string;
}

/** Uma etapa que parte do código das anteriores. */
export interface EtapaGuiada extends Etapa {
  /** O que o comentário que abre a etapa, no editor, manda fazer. */
  tarefa: string;
  codigo: string;
  /** As etapas seguintes não precisam deste código, e rodam mais rápido sem ele. */
  avulsa?: boolean;
}

/** Uma etapa que o estudante escreve do começo ao fim. */
export interface FolhaEmBranco extends Etapa {
  template: string;
  solucao: string;
}

interface Projeto {
  /** Dele vêm os ids das etapas, que guardam o progresso do estudante. */
  prefixo: string;
  setup: string;
  /** Python que vem antes das checagens de todas as etapas. */
  apoio: string;
  guiadas: EtapaGuiada[];
  folhas: FolhaEmBranco[];
}

/** Um programa feito de blocos separados por uma linha vazia. */
export const juntar = (blocos: readonly string[]) => blocos.map((bloco) => `${bloco}\n`).join('\n');

/**
 * As etapas de um desafio conferido por checagens. O editor de cada etapa guiada já traz uma solução das
 * anteriores: o estudante sempre parte de um estado que funciona, mesmo que tenha pulado etapas.
 */
export function montarEtapas({ prefixo, setup, apoio, guiadas, folhas }: Projeto): Exercicio[] {
  const comAnteriores = guiadas.map((etapa, i) => {
    const anteriores = guiadas
      .slice(0, i)
      .filter(({ avulsa }) => !avulsa)
      .map(({ codigo }) => codigo);
    const convite = '# Escreva aqui. "Rodar" mostra seus prints; "Verificar" confere o que você criou.';
    return {
      ...etapa,
      template: juntar([...anteriores, `# Etapa ${i + 1}: ${etapa.tarefa}\n${convite}`]),
      solucao: juntar([...anteriores, etapa.codigo]),
    };
  });

  return [...comAnteriores, ...folhas].map((etapa, i) => ({
    id: `${prefixo}-${String(i + 1).padStart(2, '0')}`,
    titulo: `Etapa ${i + 1}: ${etapa.titulo}`,
    nivel: 'caso-real',
    modo: 'verificacao',
    enunciado: etapa.enunciado,
    setup,
    casos: [{}],
    tolerancia: null,
    template: etapa.template,
    dica: etapa.dica,
    solucao: etapa.solucao,
    verificacao: juntar([apoio, etapa.verificacao]),
  }));
}
