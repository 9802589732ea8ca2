import { areas, desafios, pronto } from '../public/content';
import { abasDoTopico, montarRota } from '../public/src/rotas';

/** Os endereços das telas do curso, tirados do catálogo. */

const ABAS_DOS_TOPICOS = areas.flatMap((area) =>
  area.topicos
    .filter(pronto)
    .flatMap((topico) =>
      abasDoTopico(topico).map((aba) =>
        montarRota({ tela: 'topico', area: area.id, topico: topico.id, aba }),
      ),
    ),
);

export const ARTIGOS = ABAS_DOS_TOPICOS.filter((rota) => rota.endsWith('/teoria'));

export const TELAS = [
  ...(['simulado', 'receita', 'meus-estudos', 'desafios', 'inicio'] as const).map((tela) =>
    montarRota({ tela }),
  ),
  ...desafios.map(({ id }) => montarRota({ tela: 'desafio', id })),
  ...ABAS_DOS_TOPICOS,
];

/** Um endereço leva aonde promete? Não basta abrir alguma coisa: o que a página não entende vai dar no início. */
export const existeTela = (href: string): boolean => TELAS.includes(href) || TELAS.includes(`${href}/teoria`);
