/*
 * Turns measured results into two ready-made figure strings: one compares the AUC of four churn
 * models, the other follows a batch of tickets from free text to the gain in the model. The
 * numbers come from the imported medidas and piloto objects, and the same values feed the marks,
 * the labels and the descriptions, so a new measurement changes all of them together. The two
 * functions share no state and can be called in either order.
 */
import { formatar, n3 } from '../../../src/formato';
import {
  barras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  paineis,
  pontos,
  regiao,
  rotulo,
} from '../../figuras';
import { medidas } from '../projetos/prompts-features';
import { piloto } from './dados';

/**
 * The position in modelos is the row: the category names, the points and the value labels all take
 * their y from the same index, so reordering the list moves them together. The as const keeps each
 * entry a name and number pair; without it valor would be typed as string or number and could not
 * be used as a coordinate.
 */
export function figuraErroEVazamento(): string {
  const { auc, honesta } = medidas;
  const modelos = [
    ['Sem os chamados', auc.base],
    ['Com o LLM (categoria e ameaça)', auc.llm],
    ['Com a categoria verdadeira', auc.ideal],
    ['Com o LLM, sem os chamados do futuro', honesta.llm],
  ] as const;
  // The x range is fixed by hand, so an AUC below 0.55 or above 0.8 would need new limits and
  // marks. The legend subtracts the raw values and formats afterwards, so a printed difference can
  // be off in the last digit from the one a reader gets by subtracting the labels. Its wording
  // also assumes auc.ideal is at least auc.llm, and auc.llm at least honesta.llm.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 240,
        x: {
          de: 0.55,
          ate: 0.8,
          marcas: [0.55, 0.6, 0.65, 0.7, 0.75, 0.8],
          grade: true,
          titulo: 'AUC do modelo de churn (validação cruzada)',
        },
        y: { categorias: modelos.map(([nome]) => nome) },
      },
      pontos(
        modelos.map(([, valor], i) => [valor, i]),
        { raio: 6 },
      ),
      ...modelos.map(([, valor], i) => rotulo(valor, i, n3(valor), { folga: 10 })),
    ),
    {
      descricao: `AUC por validação cruzada. ${modelos.map(([nome, valor]) => `${nome}: ${n3(valor)}.`).join(' ')}`,
      legenda: `Os erros de categoria do LLM custam ${n3(auc.ideal - auc.llm)} de AUC. Os chamados escritos depois do pedido de cancelamento eram ${n3(auc.llm - honesta.llm)} de ilusão. Sem eles, o ganho é honesto: a AUC vai de ${n3(honesta.base)}, só com o cadastro, a ${n3(honesta.llm)}.`,
    },
  );
}

/**
 * The broken answers are derived by subtraction, so valid and broken ones add up to the total: 300
 * tickets with 274 valid give 26. This relies on validas not exceeding chamados.
 */
export function figuraPiloto(): string {
  const { chamados, validas, aucSem, aucCom } = piloto;
  const quebradas = chamados - validas;
  // The names passed to emFila must match the keys of caixas, and their order is the order of the
  // arrows. The second row runs backwards, from column 2 to column 1, so the path turns down after
  // the JSON box and returns to the left. Spreading each arrow first lets cor: 1 win over a colour
  // it may already carry.
  const caminho = fluxo({
    largura: LARGURA_DO_CELULAR,
    ocupacao: 0.82,
    caixas: {
      chamado: { coluna: 0, linha: 0, titulo: 'chamado', nota: 'em texto' },
      llm: { coluna: 1, linha: 0, titulo: 'LLM + prompt', nota: 'categorias fixas' },
      json: { coluna: 2, linha: 0, titulo: 'JSON', nota: 'validado' },
      features: { coluna: 2, linha: 1, titulo: '3 features', nota: 'novas' },
      modelo: { coluna: 1, linha: 1, titulo: 'modelo', nota: 'de churn' },
    },
    ligacoes: emFila('chamado', 'llm', 'json', 'features', 'modelo').map((seta) => ({ ...seta, cor: 1 })),
  });
  // The two regions meet at x = validas and together span the whole axis, so their widths show the
  // shares: 274 of 300 fills about 91%. The y range reaches down to -1 to leave room for the
  // labels at -0.45, which start at opposite ends and grow inwards.
  const respostas = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 100,
      titulo: `${chamados} chamados processados`,
      x: { de: 0, ate: chamados, marcas: [] },
      y: { de: -1, ate: 1, marcas: [] },
    },
    regiao([0, 0, validas, 0.9], { cor: 'ok', opacidade: 0.85 }),
    regiao([validas, 0, chamados, 0.9], { cor: 'erro', opacidade: 0.85 }),
    rotulo(0, -0.45, `${validas} de ${chamados} válidas`, { lado: 'direita', cor: 'ok', folga: 0 }),
    rotulo(chamados, -0.45, `${quebradas} recebem um valor padrão`, {
      lado: 'esquerda',
      cor: 'erro',
      folga: 0,
    }),
  );
  // The bar base and the start of the x axis are both 0.5 and must change together, so that the
  // length shows only the gain over chance: an AUC of 0.65 fills half of the 0.5 to 0.8 axis.
  // Separate barras calls give the baseline its own colour, and rows 0 and 1 follow the order of
  // categorias.
  const ganho = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 150,
      titulo: 'AUC do modelo de churn (validação cruzada)',
      nota: 'o eixo começa em 0,5 (o acaso)',
      x: { de: 0.5, ate: 0.8, marcas: [0.5, 0.6, 0.7, 0.8] },
      y: { categorias: ['só conta e tempo de casa', '+ features do LLM'] },
    },
    barras([[0, aucSem]], { deitadas: true, base: 0.5, cor: 'texto-sec' }),
    barras([[1, aucCom]], { deitadas: true, base: 0.5 }),
    ...[aucSem, aucCom].map((valor, i) => rotulo(valor, i, formatar(valor), { lado: 'direita' })),
  );
  // The panels keep the order of the story: path, answers, gain. The counts and AUC values in the
  // description are interpolated, but the 3 features are typed by hand both here and in the flow
  // box, so a change there needs two edits.
  return figura(paineis([caminho, respostas, ganho], 1), {
    descricao: `O chamado em texto passa pelo LLM, vira um JSON validado e depois 3 features do modelo de churn. De ${chamados} respostas, ${validas} são válidas e ${quebradas} recebem um valor padrão. A AUC vai de ${formatar(aucSem)}, só com conta e tempo de casa, a ${formatar(aucCom)}, com as features do LLM.`,
    legenda:
      'O LLM vira um extrator de features. As respostas quebradas recebem um valor padrão, em vez de derrubar o pipeline. O ganho se mede por validação cruzada, como o de qualquer feature nova.',
  });
}
