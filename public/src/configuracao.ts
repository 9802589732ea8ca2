/**
 * As configurações de publicação do curso. Os valores abaixo são exemplos: com eles, uma cópia do projeto não
 * fala com ninguém. Quem publica o curso troca aqui os endereços e os códigos pelos seus.
 */

/** O site publicado, onde mora o serviço do tutor: só esquema e endereço, sem barra no fim. */
export const SITE = 'https://trevamo.example';

/** O nome que a hospedagem dá ao mesmo site; as prévias dela terminam em "--" e este nome. */
export const HOST_DA_HOSPEDAGEM = 'trevamo.hospedagem.example';

/** A página de apoio a quem faz o curso. */
export const APOIE = 'https://escola.example/#apoie';

/** A versão do interpretador de Python, que é também a do pacote `pyodide` do projeto. */
export const VERSAO_INTERPRETADOR = '0.26.4';

/** De onde vem o interpretador quando o curso está publicado. */
export const INTERPRETADOR_CDN = `https://cdn.jsdelivr.net/pyodide/v${VERSAO_INTERPRETADOR}/full/`;

/** A contagem de visitas: só os sites desta tabela carregam o contador, cada um com o seu código. */
export const MEDICAO = {
  contador: 'https://contador.example/beacon.min.js',
  codigos: {
    'trevamo.example': '00000000000000000000000000000000',
    'curso.trevamo.example': '11111111111111111111111111111111',
    'trevamo.hospedagem.example': '22222222222222222222222222222222',
  },
};
