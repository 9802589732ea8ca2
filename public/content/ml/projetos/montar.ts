import type { ChecagemLab, EtapaProjeto } from '../../../src/tipos';
import { html, py } from '../../texto';

interface Projeto {
  /** Único no curso: dele vêm os ids das etapas, que guardam o progresso do estudante. */
  prefixo: string;
  /** Python comum a todas as etapas: importações, geradores de dados, constantes. */
  setup: string;
  etapas: EtapaProjeto[];
}

/** O começo das checagens de um projeto: `_perto` diz se dois números são iguais, a menos do arredondamento. */
export const REF = '_perto = lambda a, b, tol=1e-6: abs(float(a) - float(b)) <= tol';

/**
 * Para o `setup` de um projeto que importa numpy e zlib: `_rng('lote', 3)` é um gerador que só depende do que
 * recebe. Assim o sorteio de uma etapa não muda com o que o estudante sorteou antes.
 */
export const RNG = py`
  def _rng(*partes):
      return np.random.RandomState(zlib.crc32('|'.join(map(str, partes)).encode()))
`;

/** As checagens leem os valores no fim do programa: um `round` a mais, ou um nome refeito por um `for`, as enganaria. */
const COMO_GUARDAR = html`
  <p class="texto-sec">
    Guarde e devolva os valores sem arredondar, a não ser que o enunciado peça. E não reaproveite um nome que o enunciado cita, nem como
    variável de um <code>for</code>.
  </p>
`;

/**
 * Uma tabela que o estudante preencheu linha a linha guarda os números como objetos, que o numpy não compara. Um array
 * tirado dela também; um que guarde datas ou None fica como está.
 */
const NUMEROS = py`
  from numbers import Number as _Numero
  import numpy as _np
  import pandas as _pd
  for _nome, _valor in list(globals().items()):
      if isinstance(_valor, (_pd.Series, _pd.DataFrame)):
          globals()[_nome] = _valor.infer_objects(copy=False)
      elif isinstance(_valor, _np.ndarray) and _valor.dtype == object:
          if all(isinstance(_item, _Numero) for _item in _valor.flat):
              globals()[_nome] = _pd.Series(_valor.ravel()).infer_objects().to_numpy().reshape(_valor.shape)
`;

/** As checagens curtas de um tópico, que vêm antes do projeto. */
export const montarAquecimentos = (aquecimentos: ChecagemLab[]): ChecagemLab[] =>
  aquecimentos.map(({ enunciado, verificacao, ...resto }) => ({
    ...resto,
    enunciado: `${COMO_GUARDAR}\n${enunciado}`,
    verificacao: `${NUMEROS}${verificacao}`,
  }));

/**
 * O esqueleto e o código de uma etapa em que o estudante continua o que já vem escrito.
 *
 * @example
 * { titulo: 'A maior nota', ...continuar('notas = [7, 9]', 'maior = max(notas)'), … }
 */
export const continuar = (esqueleto: string, resto: string) => ({
  esqueleto: `${esqueleto.trimEnd()}\n`,
  codigo: `${esqueleto.trimEnd()}\n\n${resto}`,
});

/**
 * As etapas de um projeto guiado. O código inicial de cada uma já traz pronto o das anteriores: o estudante
 * sempre parte de um estado que funciona, mesmo que tenha pulado etapas.
 */
export function montarProjeto({ prefixo, setup, etapas }: Projeto): ChecagemLab[] {
  const titulos = etapas.map((etapa, i) => `# Etapa ${i + 1}: ${etapa.titulo}\n`);
  const blocos = etapas.map((etapa, i) => `${titulos[i]}${etapa.codigo}\n`);

  return etapas.map(({ titulo, enunciado, esqueleto, dica, codigo, verificacao }, i) => {
    const inicio = blocos.slice(0, i).join('') + titulos[i];
    return {
      id: `${prefixo}-${String(i + 1).padStart(2, '0')}`,
      titulo,
      enunciado: `<p class="texto-sec">Projeto guiado: etapa ${i + 1} de ${etapas.length}.</p>\n${COMO_GUARDAR}\n${enunciado}`,
      setup,
      template: inicio + esqueleto,
      dica,
      solucao: inicio + codigo,
      verificacao: NUMEROS + verificacao,
    };
  });
}
