/**
 * As formas dos registros que passam de um módulo a outro: o conteúdo do curso, o que o interpretador
 * devolve e o que se guarda do estudante. Aqui só há tipos; nada deste arquivo chega ao navegador.
 */

// ---------------------------------------------------------------- conteúdo

/** Uma área do curso. Sem tópicos, aparece no menu como "em breve". */
export interface Area {
  id: string;
  icone: string;
  titulo: string;
  topicos: (Topico | TopicoEmBreve)[];
}

/** Um tópico anunciado e ainda não escrito: aparece apagado no menu e em nenhum outro lugar. */
export interface TopicoEmBreve {
  id: string;
  titulo: string;
  grupo: string;
  emBreve: true;
}

/** Uma lição completa: artigo, laboratórios, exercícios, questões e projeto guiado. */
export interface Topico {
  id: string;
  titulo: string;
  /** Título sob o qual o menu lista o tópico; também é o assunto dele no simulado. */
  grupo: string;
  /** Ids do registro de laboratórios, na ordem em que aparecem. */
  labs: string[];
  /** Aquecimentos e etapas do projeto guiado, na ordem em que aparecem. */
  desafiosLab?: ChecagemLab[];
  tituloDesafios?: string;
  referencias?: Referencia[];
  /** O artigo, em HTML. Cada `h2` começa uma seção. */
  teoria: string;
  exercicios: Exercicio[];
  questoes?: Questao[];
  emBreve?: undefined;
}

/** Um projeto completo, mostrado como um tópico que só tem a aba de exercícios. */
export type Desafio = Topico;

export interface Referencia {
  titulo: string;
  /** Quem publica o material. */
  fonte: string;
  url: string;
  idioma: 'pt' | 'en';
}

export type Nivel = 'aquecimento' | 'pratica' | 'caso-real';
export type Modo = 'stdin' | 'variaveis' | 'verificacao';

/** O que o juiz precisa saber de um exercício. */
export interface Julgavel {
  id: string;
  modo: Modo;
  /** Python executado antes do código do estudante e antes da solução. */
  setup: string;
  casos: Caso[];
  /** Tolerância absoluta entre números; `null` pede textos iguais. */
  tolerancia: number | null;
  solucao: string;
  /** Python que confere as variáveis do estudante; só no modo `verificacao`. */
  verificacao?: string;
}

export interface Exercicio extends Julgavel {
  titulo: string;
  nivel: Nivel;
  /** HTML. */
  enunciado: string;
  template: string;
  dica: string;
}

export interface Caso {
  stdin?: string;
  /** Python acrescentado ao `setup` do exercício. */
  setup?: string;
  /** A saída esperada; sem ela, o juiz roda a solução. */
  esperado?: string | null;
}

/** Um aquecimento ou uma etapa de projeto guiado, conferidos no playground do laboratório. */
export interface ChecagemLab {
  id: string;
  titulo: string;
  /** HTML. */
  enunciado: string;
  setup: string;
  template: string;
  dica: string;
  solucao: string;
  verificacao: string;
}

/** Uma etapa como o projeto a escreve; `montarProjeto` faz dela uma `ChecagemLab`. */
export interface EtapaProjeto {
  titulo: string;
  /** HTML. */
  enunciado: string;
  esqueleto: string;
  dica: string;
  codigo: string;
  verificacao: string;
}

export interface Questao {
  id: string;
  /** HTML, um parágrafo. */
  enunciado: string;
  alternativas: Alternativa[];
  /** Posição da alternativa certa, contada de 0. */
  correta: number;
}

export interface Alternativa {
  /** HTML. */
  texto: string;
  /** HTML. Só a da alternativa certa começa com "Correta". */
  explicacao: string;
}

// ---------------------------------------------------------------- interpretador e juiz

export type EstadoPython = 'carregando' | 'pronto' | 'erro';

export interface PedidoExecucao {
  setup?: string;
  code: string;
  stdin?: string;
  limiteMs?: number;
}

export interface ResultadoExecucao {
  stdout: string;
  stderr: string;
  /** O relato do erro, ou `null` quando o programa terminou normalmente. */
  erro: string | null;
  tempoEsgotado: boolean;
}

export type Executar = (pedido: PedidoExecucao) => Promise<ResultadoExecucao>;

/** O único caminho da página até o interpretador. */
export interface Cliente {
  executar: Executar;
  estado(): EstadoPython;
  mensagemErro(): string | null;
  aoMudarEstado(cb: (estado: EstadoPython) => void): void;
}

export type NomeVeredito = 'Accepted' | 'Wrong Answer' | 'Runtime Error' | 'Time Limit';

export interface Veredito {
  veredito: NomeVeredito;
  /** Posição, contada de 0, do caso que falhou. */
  casoIndice: number | null;
  esperado: string | null;
  obtido: string | null;
  erro: string | null;
  checagens?: Checagem[];
}

export interface Checagem {
  ok: boolean;
  texto: string;
}

// ---------------------------------------------------------------- progresso

/** O resultado de um simulado, como fica no histórico. Registros antigos podem não ter `pct`. */
export interface RegistroSimulado {
  data: string;
  acertos: number;
  total: number;
  pct?: number;
  segundos?: number;
  escopo: string;
}

export interface Marcacao {
  id: string;
  /** Milissegundos desde 1970. */
  em: number;
}

/** Tudo o que o curso lembra do estudante. */
export interface Progresso {
  alternarConcluido(topicoId: string): boolean;
  concluido(topicoId: string): boolean;
  listaConcluidos(): Marcacao[];
  alternarRever(topicoId: string): boolean;
  paraRever(topicoId: string): boolean;
  listaRever(): Marcacao[];
  marcarVisto(topicoId: string): void;
  visto(topicoId: string): boolean;
  ultimoVisto(): string | null;
  marcarResolvido(exId: string): void;
  resolvido(exId: string): boolean;
  salvarRascunho(exId: string, codigo: string): void;
  rascunho(exId: string): string | null;
  responderQuestao(questaoId: string, acertou: boolean): void;
  questao(questaoId: string): { acertou: boolean } | null;
  registrarSimulado(resultado: RegistroSimulado): void;
  simulados(): RegistroSimulado[];
  /** Falso quando o navegador não guardou a última mudança, que some ao fechar a página. */
  guardado(): boolean;
  exportar(): string;
  importar(texto: string): number;
}

// ---------------------------------------------------------------- telas

/** Desfaz o que uma tela, aba ou laboratório deixou vivo fora do próprio elemento. */
export type Limpeza = () => void;

export type Aba = 'teoria' | 'laboratorio' | 'exercicios' | 'questoes';

export type Rota =
  | { tela: 'inicio' | 'simulado' | 'receita' | 'meus-estudos' | 'desafios' }
  | { tela: 'desafio'; id: string }
  | { tela: 'topico'; area: string; topico: string; aba: Aba };

/** O que o registro de laboratórios carrega para cada id. */
export interface ModuloLab {
  montar(container: HTMLElement): Limpeza | undefined;
}
