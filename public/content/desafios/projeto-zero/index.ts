/*
 * Assembles one challenge about customer churn as a single default-exported object. The
 * introductory HTML is written here, while the setup code, the checking helpers, the guided steps
 * and the blank-sheet steps come from sibling modules. Everything except the theory goes through
 * one montarEtapas call, whose result becomes the exercise list, so this module holds no checking
 * logic of its own. It all runs once, when the module is first imported.
 */
import type { Desafio } from '../../../src/tipos';
import { html } from '../../texto';
import { montarEtapas } from '../montar';
import { APOIO, SETUP } from './apoio';
import { guiadas } from './etapas';
import { folhas } from './folhas';

/**
 * The figures in this text are typed by hand and derived from nothing: 1.015 rows, the column
 * names with their allowed values, and steps 13 and 14 as the blank sheets. Adding or removing an
 * entry in guiadas or folhas shifts the step numbers without changing this paragraph, and a change
 * to the CSV leaves the table as it was, so both have to be carried over here by hand.
 */
const teoria = html`
  <p>
    <strong>Contexto:</strong> todo mês, um provedor de internet perde clientes. Ele quer saber
    <strong>quem está para cancelar</strong>, para oferecer um desconto antes que seja tarde. Você recebe um
    CSV cru e faz o projeto inteiro, uma etapa por vez: carregar, limpar, dividir, treinar, avaliar, ajustar e
    usar o modelo.
  </p>
  <p>
    <strong>Como funciona:</strong> cada etapa abre um editor livre, como o do playground. <em>Rodar</em>
    mostra os seus prints. <em>Verificar</em> confere as variáveis que a etapa pede (os nomes em negrito), se
    nenhum dado vazou e se as métricas foram calculadas do jeito certo. Nenhuma saída precisa ser igual a um
    gabarito. Uma solução das etapas anteriores já vem no editor. As etapas 13 e 14 são
    <strong>folha em branco</strong>: o projeto inteiro de novo, sozinho.
  </p>
  <p>O arquivo é <code>/dados/clientes.csv</code>, com 1.015 linhas. Os dados são sintéticos.</p>
  <table>
    <tr><th>Coluna</th><th>Significado</th></tr>
    <tr><td><code>id_cliente</code></td><td>Código do cliente. Identifica, mas não é feature</td></tr>
    <tr><td><code>idade</code></td><td>Idade em anos (tem valores faltantes)</td></tr>
    <tr><td><code>meses_cliente</code></td><td>Há quantos meses é cliente</td></tr>
    <tr><td><code>plano</code></td><td><code>basico</code>, <code>padrao</code> ou <code>premium</code></td></tr>
    <tr><td><code>mensalidade</code></td><td>Quanto paga por mês, em R$ (tem valores faltantes)</td></tr>
    <tr><td><code>chamados_suporte</code></td><td>Chamados abertos no suporte nos últimos 6 meses</td></tr>
    <tr><td><code>atrasos_pagamento</code></td><td>Faturas pagas com atraso no último ano</td></tr>
    <tr><td><code>usa_app</code></td><td><code>sim</code> ou <code>nao</code></td></tr>
    <tr><td><code>regiao</code></td><td>Região do país (tem valores faltantes)</td></tr>
    <tr>
      <td><code>cancelou</code></td>
      <td>O <strong>alvo</strong>: 1 se o cliente cancelou nos 3 meses seguintes, 0 se ficou</td>
    </tr>
  </table>
  <p>
    <strong>O roteiro de todo projeto de ML</strong> é este. Ele serve para o trabalho final do curso e para o
    trabalho de verdade; a página <a href="#/receita">Receita de projeto</a> traz o código completo.
  </p>
  <ol>
    <li>Entender o problema e os dados (a análise exploratória, ou EDA).</li>
    <li>Conferir a qualidade: valores faltantes, linhas duplicadas, colunas que não são features.</li>
    <li>Separar treino e teste antes de ajustar qualquer coisa, e guardar o teste para o fim.</li>
    <li>Medir um baseline, para saber o que é uma nota boa.</li>
    <li>Pôr o pré-processamento dentro de um <code>Pipeline</code>, que evita vazamento.</li>
    <li>Comparar modelos por validação cruzada, no treino.</li>
    <li>Ajustar os hiperparâmetros e o limiar de decisão, ainda no treino.</li>
    <li>Avaliar uma vez no teste e usar o modelo.</li>
  </ol>
`;

/**
 * The guided steps and the blank sheets travel as separate arguments because the text treats them
 * differently: the guided ones arrive with a solution of the earlier steps in the editor, the
 * sheets start empty. SETUP and APOIO are handed over once for the whole challenge instead of
 * being repeated in each step. The empty labs list means that this challenge names no lab.
 */
const desafio: Desafio = {
  id: 'projeto-zero',
  titulo: 'Projeto do zero: quem vai cancelar?',
  grupo: 'Desafios',
  labs: [],
  teoria,
  exercicios: montarEtapas({ prefixo: 'pz', setup: SETUP, apoio: APOIO, guiadas, folhas }),
};

export default desafio;
