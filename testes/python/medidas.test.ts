import { afterAll, beforeAll, expect, test } from 'vitest';
import { abrirPython } from '../../interpretador/node';
import rag, { medidas as medidasRag } from '../../public/content/ia-generativa/projetos/rag-fundamentos';

/** Os números que um artigo cita do projeto guiado são os que o projeto dá. */

/** Um resultado em JSON, sem as últimas casas, em que duas somas iguais podem discordar. */
const ler = (json: string) =>
  JSON.parse(json, (_, valor) => (typeof valor === 'number' ? Number(valor.toPrecision(12)) : valor));

let python: Awaited<ReturnType<typeof abrirPython>>;
beforeAll(async () => {
  python = await abrirPython();
});
afterAll(() => python?.fechar());

test.each([
  {
    projeto: rag,
    medidas: medidasRag,
    contas: `{
      'prazo': fatos[0]['frase'],
      'desconto': fatos[9]['frase'],
      'trechosDoDesconto': fixos(base, 15)[7:9],
      'comResposta': len(com_resposta),
      'semResposta': len(sem_resposta),
      'fatosInteiros': inteiros['fixo 15'],
      'recall': dict(zip(['fixo', 'comTitulo', 'comSobra', 'secao'], rec_variantes.values())),
      'recallPorTamanho': {tam: por_tamanho[tam][0] for tam in (10, 40, 80)},
      'tokensCom80': por_tamanho[80][1],
      'pontaAPonta': ponta_a_ponta,
      'erros': {'busca': atribuicao['busca'], 'geracao': atribuicao['geracao']},
      'inventa': {'semInstrucao': inventa[False], 'comInstrucao': inventa[True]},
      'naoSeiIndevido': nao_sei_indevido[True],
      'copiados': origem,
      'pegosPelaCitacao': pegos_pela_citacao,
    }`,
  },
])('$projeto.0.id', async ({ projeto, medidas, contas }) => {
  const { setup, solucao } = projeto.at(-1)!;
  const code = `${solucao}\nimport json\nprint(json.dumps(${contas}))`;
  const { stdout, erro } = await python.executar({ setup, code });
  expect(erro).toBeNull();
  expect(ler(stdout.trim().split('\n').at(-1)!)).toEqual(ler(JSON.stringify(medidas)));
});
