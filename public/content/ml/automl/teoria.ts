/*
 * Builds the theory lesson on AutoML as one HTML string, mixing fixed Portuguese prose with
 * figures taken from the imported measurements. Data flows one way: records from the guided
 * project and from the local data module are unpacked, rounded by the formatting helpers where
 * they are interpolated, and placed in paragraphs, tables and formulas. Two small helpers shape
 * table rows and compute a probability; nothing here is kept between calls. The conclusions around
 * the numbers are plain text, so when the measurements change, sentences naming a winner, a tie or
 * a drop have to be reread against them.
 */
import { formatar, n2, n3, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/automl';
import {
  aucDaProbabilidadeReal,
  buscaNoRuido,
  campeasDoRuido,
  emVinteBases,
  ferramentas,
  importanciasDaLogistica,
} from './dados';
import { figuraQuemFaz, figuraVazamento, figuraVencedor } from './figuras';

/** Uma tabela em que a primeira célula, em negrito, dá nome à linha. */
const tabelaDeNomes = (titulos: readonly string[], linhas: readonly (readonly string[])[]) =>
  tabela(
    titulos,
    linhas.map(([nome, ...resto]) => [`<strong>${nome}</strong>`, ...resto]),
  );

/**
 * Goes through the complement: (1 − p) ** tentativas is the chance that every attempt fails, and
 * subtracting it from 1 leaves the chance that one or more succeed. With p = 0.01 and 10 attempts,
 * 0.99 ** 10 ≈ 0.904, so about 0.096 goes to porcento; 100 attempts give about 0.634 and 300 about
 * 0.951. Pass p as a fraction between 0 and 1, so 1% is 0.01 and not 1. Multiplying the failures
 * together is valid only for independent attempts, which the paragraph using it states as its
 * assumption. Zero attempts give 0.
 */
const peloMenosUm = (p: number, tentativas: number) => porcento(1 - (1 - p) ** tentativas);

/**
 * The last row of buscaNoRuido must be the end of the search, ordered as attempts, validation
 * score, test score; an empty list would throw while destructuring. The first two entries of
 * sozinhas are printed as the leaked column and the runner-up, so their order matters. The
 * one-deviation cut subtracts unrounded values and rounds afterwards to two decimals, while its
 * operands show three, hence the ≈ sign. That the three models lie above the cut is written, not
 * computed. The solved example is also typed by hand: 1 − 0.977 ** 20 ≈ 0.37, independent of the
 * data.
 */
export function teoria(): string {
  const { apontados, comMulta, semMulta, sozinhas, treinadaComMulta } = medidas;
  const { autogluon, flaml } = ferramentas;
  const desvio = medidas.desvioDaLogistica.semMulta;
  const [tentativas, campeaNaValidacao, campeaNoTeste] = buscaNoRuido.at(-1)!;

  return html`
    <h2>O que é</h2>
    <p>
      Todo projeto repete as mesmas tarefas: preparar os dados, experimentar algoritmos, ajustar hiperparâmetros, validar,
      combinar os melhores. <strong>AutoML</strong> (aprendizado de máquina automatizado) é o nome das ferramentas que fazem
      essa parte por você. Você entrega uma tabela, diz qual coluna quer prever e recebe um ranking de modelos.
    </p>
    <p>
      É a continuação do <a href="#/ml/ajuste-hiperparametros">ajuste de hiperparâmetros</a>. Lá, a busca percorria as opções
      de um modelo. Aqui, o próprio modelo e o preparo dos dados entram na busca.
    </p>
    <p>
      O mapa de <a href="#/ml/fundamentos">Fundamentos</a> se percorre com três perguntas. Os dados trazem a resposta? Qual é a tarefa? Qual modelo
      dessa família usar? O AutoML responde à terceira pergunta. Ele não substitui a
      <a href="#/receita">receita de um projeto</a>: automatiza alguns passos dela, e os outros continuam com você.
    </p>

    <h2>Intuição</h2>
    <p>
      Imagine um estagiário muito rápido, que nunca se cansa. Você deixa uma tabela com ele no fim do dia. De manhã, ele
      testou centenas de combinações e traz uma planilha, ordenada pela métrica que você pediu.
    </p>
    <p>
      Só que ele não sabe nada do negócio. Não sabe em que momento cada coluna é preenchida. E nunca acha uma nota boa demais.
      Se uma coluna entregar a resposta, ele vai usá-la e ainda comemorar.
    </p>
    ${figuraQuemFaz()}

    <h2>Fórmula</h2>
    <p>
      Floresta com 100 árvores ou k-NN com 25 vizinhos? Escolher o algoritmo e escolher os hiperparâmetros viram uma busca só.
      O problema se chama <strong>CASH</strong>, sigla em inglês de "seleção de algoritmo e otimização de hiperparâmetros
      combinadas". Procura-se o algoritmo A e os hiperparâmetros λ de menor erro médio nos k folds da validação:
    </p>
    <div class="formula">
      A*, λ* = argmin<sub>A, λ</sub><br>(1/k)·Σᵢ Erroᵢ(A com λ)
    </div>
    <p>
      O Erroᵢ é medido no fold i, com o modelo treinado nos outros. O argmin quer dizer "a escolha que dá o menor valor". Não
      há como testar todas, então a ferramenta recebe um <strong>orçamento</strong>, em tempo ou em tentativas, e devolve a
      melhor que achou. No laboratório desta lição, você vê dois jeitos de gastar o mesmo orçamento.
    </p>
    <p>
      Tentar muito tem um preço. Suponha que cada configuração inútil tenha uma chance p de parecer boa por sorte. Com N
      configurações independentes:
    </p>
    <div class="formula">P(pelo menos uma parece boa)<br>= 1 − (1 − p)ᴺ</div>
    <p>
      Com p = 1%, dez tentativas dão ${peloMenosUm(0.01, 10)}. Cem dão ${peloMenosUm(0.01, 100)}, e trezentas,
      ${peloMenosUm(0.01, 300)}. Quanto mais opções você testa, mais sorte há na melhor nota de validação.
    </p>

    <h2>Ferramentas por etapa</h2>
    <p>Nenhuma ferramenta faz tudo. Antes de escolher uma, veja o que ela deixa para você.</p>
    ${tabelaDeNomes(
      ['Etapa', 'Ferramentas', 'O que entrega', 'O que não faz'],
      [
        [
          'Escolher o caminho',
          '<a href="https://scikit-learn.org/stable/machine_learning_map.html">O mapa do scikit-learn</a>',
          'Um fluxograma de perguntas que termina num modelo',
          'Não olha os seus dados',
        ],
        [
          'Conhecer os dados',
          'ydata-profiling, Sweetviz',
          'Um relatório de tipos, faltantes e distribuições',
          'Não escolhe modelo nem sabe o que é vazamento',
        ],
        [
          'Testar modelos',
          'AutoGluon, FLAML, H2O AutoML, PyCaret',
          'Um ranking e um modelo treinado, de graça, na sua máquina',
          'Não define a pergunta nem o custo dos erros',
        ],
        [
          'Testar em escala',
          'SageMaker Canvas, plataforma Gemini (antigo Vertex AI), Azure ML',
          'O mesmo, com interface visual, GPUs e integração com a nuvem',
          'Não sai de graça, e prende você à plataforma',
        ],
        [
          'Conversar sobre o problema',
          'Assistentes de IA, como o Claude Code',
          'Fazem perguntas, analisam os dados e explicam as escolhas',
          'Não garantem o acerto: confira o resultado',
        ],
      ],
    )}

    <h2>O teste real: o que as ferramentas fizeram</h2>
    <p>
      Os dados do projeto guiado são ${formatar(medidas.clientes, 0)} clientes simulados de uma operadora, e a pergunta é quem
      vai cancelar. Há uma armadilha: a coluna <code>multa_rescisao</code> só é preenchida depois que o cliente cancela. Ela
      está na tabela histórica, mas não existe no dia da previsão. Isso é um <strong>vazamento</strong>.
    </p>
    <p>
      O que duas ferramentas prontas fazem com esses dados? A tabela traz o registro de uma execução feita fora do curso, com
      o AutoGluon 1.6.3 (preset <code>medium</code>) e o FLAML 2.7.0, 70% das linhas para treino e 30% para teste. A nota é a
      AUC, em que 0,5 é um chute e 1 é a ordem perfeita. O projeto guiado refaz a última linha. As outras não repetimos, e
      uma busca limitada por tempo muda de uma máquina para outra.
    </p>
    ${tabela(
      ['Modelo', 'AUC no teste', 'Observação'],
      [
        [
          'AutoGluon <strong>com</strong> a multa',
          `<strong>${n3(autogluon.comMulta)}</strong>`,
          'Nenhum aviso. Parece excelente e é inútil em produção',
        ],
        [
          'AutoGluon sem a multa',
          n3(autogluon.semMulta),
          'Um ensemble ponderado, com cerca de 6 s de treino',
        ],
        ['FLAML sem a multa', n3(flaml), 'Orçamento de 30 s. Escolheu um modelo linear (SGD)'],
        [
          'Regressão logística sem a multa',
          n3(medidas.aucNoTeste),
          'Uma linha de código, com os dados já preparados',
        ],
      ],
    )}
    <p>
      São ${medidas.noTeste} clientes de teste e uma divisão só, então diferenças de 0,02 podem ser ruído. A tabela não prova
      que a logística vence o AutoML. Ela mostra que, <strong>aqui, o AutoML não achou nada além do modelo simples</strong>.
      Saber disso tem valor: você para de procurar algoritmo e vai procurar dados.
    </p>
    <p>
      Como os clientes são simulados, dá para ver o porquê. A regra que sorteia os cancelamentos é quase uma regressão
      logística. Quem conhecesse a probabilidade verdadeira de cada cliente tiraria, nesse teste, os mesmos
      ${n3(aucDaProbabilidadeReal)}. O empate exato é sorte, mas a folga é pequena: em vinte bases, a logística ficou
      em média ${n3(emVinteBases.distanciaDoTeto)} abaixo desse teto. Em dados com muitas curvas e interações, a história
      pode ser outra.
    </p>
    <p>
      E o vazamento, alguém viu? O relatório do ydata-profiling avisou que <code>id_cliente</code> só tinha valores únicos,
      mas tratou a multa como uma simples coluna com muitos zeros. Já a importância das features do AutoGluon deu
      ${n3(autogluon.importancias.multa)} à multa e ${n3(autogluon.importancias.segunda)} à segunda colocada.
      <strong>A pista existe, mas alguém precisa olhar.</strong>
    </p>

    <h2>Vazamento: por que o AutoML premia esse erro</h2>
    <p>
      A ferramenta otimiza a métrica que recebeu. Uma coluna vazada melhora essa métrica, então é aproveitada ao máximo. E
      todos os modelos sobem juntos, o que parece uma confirmação: como cinco algoritmos diferentes estariam errados? Estão,
      porque leram a mesma coluna.
    </p>
    ${figuraVazamento()}
    <p>
      Nem o teste separado acusa o problema, porque ele saiu da mesma tabela. A conta chega em produção, quando ninguém foi
      multado ainda. Simulamos esse dia zerando a multa dos clientes do teste. Dos ${apontados.cancelaram} que cancelariam, a
      logística treinada com a multa apontou ${apontados.treinadaComMulta}, com limiar 0,5. Ela aprendeu que quem não tem
      multa quase sempre fica. A logística treinada sem a multa apontou ${apontados.treinadaSemMulta}.
    </p>
    <p>
      A AUC também cai: de ${n3(treinadaComMulta.noTeste)} no teste para ${n3(treinadaComMulta.comMultaZerada)} com a multa
      zerada. As outras colunas ainda ordenam os clientes, mas o ganho prometido sumiu, e as probabilidades ficaram baixas
      demais.
    </p>
    <p>Três testes rápidos pegam boa parte dos vazamentos:</p>
    <ol>
      <li>
        <strong>Faça a pergunta do tempo.</strong> Para cada coluna: este valor existe no momento da previsão? É este teste
        que decide. Os outros dois dizem por onde começar.
      </li>
      <li>
        <strong>Meça cada feature sozinha.</strong> Num problema difícil como este, uma coluna que sozinha passa de 0,85 de
        AUC é suspeita. A multa deu ${n2(sozinhas[0]!)}, e a segunda colocada, ${n2(sozinhas[1]!)}.
      </li>
      <li>
        <strong>Olhe as importâncias.</strong> Se uma feature domina com folga, entenda o motivo antes de comemorar. Na
        logística, embaralhar a multa tira ${n3(importanciasDaLogistica.multa)} da AUC. Embaralhar a segunda colocada tira
        ${n3(importanciasDaLogistica.segunda)}.
      </li>
    </ol>

    <h2>A maldição do vencedor</h2>
    <p>
      Mesmo sem vazamento, a nota do primeiro colocado engana. Toda nota de validação é habilidade mais sorte. Quando você
      escolhe a maior entre muitas, leva as duas, e só a habilidade aparece de novo em outros dados. É a
      <strong>maldição do vencedor</strong>.
    </p>
    <p>
      Para ver a sorte sozinha, simulamos dados sem padrão nenhum: 100 exemplos, 30 features e rótulos sorteados. Testamos
      ${tentativas} árvores de decisão com configurações ao acaso, guardando sempre a melhor até ali. Depois repetimos tudo,
      com vinte sementes.
    </p>
    ${figuraVencedor()}
    <p>
      No fim, a campeã tinha em média ${porcento(campeaNaValidacao)} de acurácia na validação: de
      ${porcento(campeasDoRuido.menor)} a ${porcento(campeasDoRuido.maior)}, conforme a semente. Em 5.000 exemplos novos,
      acertou ${porcento(campeaNoTeste, 1)}. O efeito é grande aqui porque 100 exemplos dão notas muito ruidosas. Com mais
      dados, ele encolhe.
    </p>
    <p>
      A própria documentação do Azure ML reconhece que <strong>reusar a mesma validação em todas as iterações enviesa a
      avaliação</strong>. A proteção é a da lição de <a href="#/ml/validacao-cruzada">validação cruzada</a>:
      <strong>guarde um teste que a ferramenta nunca viu</strong> e use-o uma vez, no fim. A nota do ranking serve para
      comparar, e não para anunciar.
    </p>

    <h2>AutoML na nuvem</h2>
    <p>
      O SageMaker, a plataforma Gemini do Google Cloud e o Azure ML são plataformas inteiras de machine learning. Aqui
      interessa só a parte que escolhe modelos. Publicar, monitorar e retreinar são assuntos da área de
      <a href="#/mlops/modelo-em-servico/teoria">MLOps</a>.
    </p>
    ${tabelaDeNomes(
      ['Aspecto', 'Bibliotecas (AutoGluon, FLAML)', 'Nuvem'],
      [
        ['Onde roda', 'Na sua máquina ou no seu servidor', 'Na infraestrutura do provedor'],
        ['Custo', 'A biblioteca é grátis; você paga a máquina', 'Pelo uso, e cresce com treinos longos'],
        ['Interface', 'Código', 'Visual e código'],
        ['Escala', 'A da sua máquina', 'Grande, com GPUs sob demanda'],
        ['Dependência', 'Baixa', 'Alta: trocar de provedor dá trabalho'],
        [
          'Quando faz sentido',
          'Estudo, primeira versão, projeto pequeno',
          'A empresa já usa aquela nuvem, ou há muitos dados e muitas equipes',
        ],
      ],
    )}
    <p>O que cada provedor oferecia em outubro de 2026:</p>
    <ul>
      <li>
        <strong>AWS:</strong> a interface do Autopilot passou para o SageMaker Canvas, recomendado a quem começa sem código. A
        API de AutoML continua, para quem programa.
      </li>
      <li>
        <strong>Google:</strong> a plataforma Gemini tem AutoML para tabelas, com classificação, regressão e previsão de séries,
        e escolhe o tipo de modelo e os parâmetros. Dados que já estão no BigQuery também podem treinar modelos ali mesmo, com
        o BigQuery ML.
      </li>
      <li>
        <strong>Microsoft:</strong> o ML automatizado do Azure Machine Learning cobre classificação, regressão, séries
        temporais, visão e texto. Por padrão, combina modelos por votação e por stacking.
      </li>
    </ul>
    <p class="destaque">
      ⚠️ Use a nuvem que a empresa já usa. Dados, permissões e segurança pesam mais que as diferenças entre as ferramentas. E
      nomes e preços mudam a toda hora: confira a documentação antes de decidir.
    </p>

    <h2>Quando usar</h2>
    <ul>
      <li>
        <strong>Como referência.</strong> Rode no começo do projeto. Se o AutoML não vencer o modelo simples com folga, fique
        com o simples.
      </li>
      <li><strong>Para explorar depressa.</strong> Em uma hora, você tem uma ideia de se os dados trazem algum sinal.</li>
      <li><strong>Em tabelas.</strong> É onde as ferramentas estão mais maduras.</li>
      <li><strong>Em equipes sem especialista,</strong> desde que alguém saiba conferir o resultado.</li>
      <li>
        <strong>Evite</strong> quando cada decisão tem de ser explicada a um regulador, quando a previsão precisa sair muito
        rápido ou quando ninguém pode conferir o vazamento e a métrica.
      </li>
      <li>
        <strong>Sem coluna de resposta, não se aplica.</strong> As ferramentas se concentram no aprendizado supervisionado, em
        que há um erro para minimizar.
      </li>
    </ul>
    <h3>Checklist antes de confiar no ranking</h3>
    ${tabelaDeNomes(
      ['O que conferir', 'A pergunta'],
      [
        [
          'Tipo da resposta',
          'A ferramenta deduziu a tarefa certa? Posto para prever uma coluna de CEPs, o AutoGluon escolheu regressão.',
        ],
        ['Vazamento', 'Toda coluna existe na hora da previsão? A nota está boa demais?'],
        [
          'Divisão',
          'Há tempo nos dados, ou várias linhas por cliente? A divisão ao acaso, que é o padrão, pode vazar nesses casos.',
        ],
        ['Métrica', 'A métrica otimizada é a que importa para o negócio?'],
        ['Teste', 'A nota anunciada veio de dados que a busca nunca viu?'],
        ['Custo do erro', 'O limiar foi escolhido pelo custo de cada erro, ou ficou em 0,5?'],
        ['Complexidade', 'Um modelo simples empata? Quem vai explicar e manter o vencedor?'],
      ],
    )}

    <h2>Prós e contras</h2>
    <div class="pros-contras">
      <div>
        <h3>👍 Prós</h3>
        <ul>
          <li>Dá uma referência forte em minutos.</li>
          <li>Aplica boas práticas de validação e de ensemble.</li>
          <li>Libera tempo para a parte que pede reflexão.</li>
          <li>Reduz o vício de testar só o modelo favorito.</li>
        </ul>
      </div>
      <div>
        <h3>👎 Contras</h3>
        <ul>
          <li>Premia vazamentos, em geral sem avisar.</li>
          <li>O vencedor costuma ser pesado e difícil de explicar.</li>
          <li>A nota do ranking é otimista.</li>
          <li>Gasta muita computação, e na nuvem isso pode sair caro.</li>
          <li>Quem não entende o que ele faz não percebe quando ele erra.</li>
        </ul>
      </div>
    </div>

    <h2>Exemplo resolvido</h2>
    <p>
      Você testa 20 modelos que não sabem nada. O problema tem duas classes equilibradas, e a validação, 100 exemplos. Qual é
      a chance de pelo menos um passar de 60% de acurácia, por pura sorte?
    </p>
    <div class="formula">
      desvio = √(p·(1 − p)/n)<br>z = (limite − p)/desvio<br>P(pelo menos um) = 1 − (1 − p<sub>individual</sub>)ᴺ
    </div>
    <ol>
      <li>
        Cada modelo é um chute, que acerta com probabilidade p = 0,5. O desvio padrão da acurácia é √(0,25/100) = 0,05.
      </li>
      <li>
        Os 60% ficam a z = (0,60 − 0,50)/0,05 = 2 desvios da média. Pela curva normal, cada modelo tem cerca de 2,3% de chance
        de passar daí. Esse é o p<sub>individual</sub>.
      </li>
      <li>Com 20 modelos independentes, 1 − (1 − 0,023)²⁰ = 1 − 0,63 = 37%.</li>
    </ol>
    <p>
      Cerca de uma vez em três, o ranking mostraria um campeão de 60% feito só de sorte. A curva normal é uma aproximação: a
      conta exata, pela binomial, dá 30% para passar de 60 acertos e 44% para chegar a eles. Numa ferramenta de verdade, os
      modelos erram de forma parecida. Isso diminui a chance, mas não elimina o efeito.
    </p>
    <p>
      Se uma vantagem pequena pode ser sorte, como escolher? Pela <strong>regra de um desvio padrão</strong>, a mesma da lição
      anterior: entre os modelos que estão a até um desvio do líder, fique com o mais simples. Lá, o desvio vinha de sortear os folds de novo. Aqui, para poupar treinos, é o das notas do líder nos folds. Com os números
      do projeto guiado:
    </p>
    <ol>
      <li>
        A líder é a regressão logística, com AUC ${n3(semMulta.logistica)} e desvio ${n3(desvio)}. O corte é
        ${n3(semMulta.logistica)} − ${n3(desvio)} ≈ ${n2(semMulta.logistica - desvio)}.
      </li>
      <li>
        O ensemble de três modelos também chegou a ${n3(medidas.ensemble)}. O boosting, depois de uma busca, subiu de
        ${n3(semMulta.boosting)} para ${n3(medidas.boostingAjustado)}. Os três estão acima do corte.
      </li>
      <li>
        O mais simples deles é a <strong>regressão logística</strong>. É ela que vai para produção, e não o ensemble.
      </li>
    </ol>
    <p>
      A regra é um critério prático, e não um teste estatístico. A versão dos livros, a regra de um erro padrão, é mais
      apertada: usa o erro padrão da média no lugar do desvio.
    </p>
    <p>
      E um desvio tirado de três folds varia muito. Refizemos o projeto em vinte bases, sorteadas do mesmo jeito, e ele
      foi de ${n3(emVinteBases.desvioDoLider.menor)} a ${n3(emVinteBases.desvioDoLider.maior)}. A conclusão não mudou. Nas
      vinte, a busca melhorou o boosting (em média, ${n2(emVinteBases.ganhoDaBusca)}), e a logística continuou na frente dele
      e do ensemble. É o esperado em dados que saem de uma regra quase logística.
    </p>

    <h2>Como usar no scikit-learn</h2>
    <p>
      O miolo de um AutoML cabe em poucas linhas, e é o que você monta no projeto guiado. Aqui, <code>preparo</code> é um
      <code>ColumnTransformer</code> que imputa, padroniza e codifica as colunas.
    </p>
    ${codigo(py`
      import pandas as pd
      from sklearn.dummy import DummyClassifier
      from sklearn.ensemble import HistGradientBoostingClassifier, RandomForestClassifier
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import cross_val_score
      from sklearn.pipeline import make_pipeline

      candidatos = {
          'baseline': DummyClassifier(),
          'logistica': LogisticRegression(max_iter=500),
          'floresta': RandomForestClassifier(min_samples_leaf=5, random_state=0),
          'boosting': HistGradientBoostingClassifier(random_state=0),
      }

      linhas = {}
      for nome, modelo in candidatos.items():
          pipeline = make_pipeline(preparo, modelo)  # o preparo fica dentro da validação
          notas = cross_val_score(pipeline, X_treino, y_treino, cv=5, scoring='roc_auc')
          linhas[nome] = {'auc': notas.mean(), 'desvio': notas.std()}

      ranking = pd.DataFrame(linhas).T.sort_values('auc', ascending=False)
      print(ranking.round(3))
    `)}
    <p>
      Esse laço não sabe o que é uma multa. Com ela em <code>X_treino</code>, ele põe a logística, a floresta e o boosting perto de
      ${n2(comMulta.floresta)} e não reclama de nada.
    </p>

    <h2>Como usar as ferramentas</h2>
    <p>
      Estas bibliotecas não rodam no laboratório do curso. Instale-as no seu computador, num ambiente virtual só para elas,
      porque são exigentes com as versões das dependências. Os programas abaixo são para o Python 3.12 e as versões indicadas,
      e não os executamos aqui: se algo falhar, vale a documentação. Neles, <code>treino</code> e <code>teste</code> são
      DataFrames com a coluna <code>cancelou</code> e sem <code>id_cliente</code>.
    </p>
    <p>
      <strong>AutoGluon 1.6.3.</strong> Instale com <code>pip install "autogluon.tabular[lightgbm]==1.6.3"</code>.
    </p>
    ${codigo(py`
      from autogluon.tabular import TabularPredictor

      preditor = TabularPredictor(label='cancelou', eval_metric='roc_auc')
      preditor.fit(treino, time_limit=60)

      print(preditor.problem_type)               # a tarefa que ele deduziu
      print(preditor.leaderboard(teste))         # o ranking
      print(preditor.feature_importance(teste))  # procure o vazamento aqui
    `)}
    <p>
      Esse ranking sai ordenado pela nota de teste. Não troque de modelo por causa dela, ou o teste vira mais uma validação.
      Se a tarefa deduzida estiver errada, diga qual é. Uma avaliação de 1 a 5 estrelas, por exemplo, seria tratada como cinco
      categorias. Para prevê-la como número, passe <code>problem_type='regression'</code> ao <code>TabularPredictor</code>,
      com uma métrica de regressão.
    </p>
    <p>
      <strong>FLAML 2.7.0,</strong> mais leve. Instale com <code>pip install "flaml[automl]==2.7.0"</code>.
    </p>
    ${codigo(py`
      from flaml import AutoML

      automl = AutoML()
      automl.fit(treino.drop(columns='cancelou'), treino['cancelou'],
                 task='classification', metric='roc_auc', time_budget=30)

      print(automl.best_estimator)
      print(1 - automl.best_loss)  # a AUC de validação do vencedor, que é otimista
    `)}
    <p>
      <strong>ydata-profiling 4.18.4,</strong> para conhecer os dados. Instale com
      <code>pip install "ydata-profiling==4.18.4" "setuptools&lt;81"</code>. Sem esse limite no setuptools, a importação pode
      falhar.
    </p>
    ${codigo(py`
      from ydata_profiling import ProfileReport

      ProfileReport(treino, minimal=True).to_file('relatorio.html')
    `)}
    <p class="destaque">
      📦 O PyCaret ficou fora dos exemplos. A versão 3.3.2, a que o instalador trazia, só aceita o Python até o 3.11. A página
      do projeto cita uma versão mais nova: confira a compatibilidade antes de instalar.
    </p>

    <h2>Para ir além</h2>
    <ul>
      <li>
        <strong>Como a busca escolhe a próxima tentativa:</strong> a otimização bayesiana aprende com as tentativas já feitas, e
        o meta-aprendizado começa pelo que funcionou em tabelas parecidas. Capítulos 1 e 2 de
        <em>Automated Machine Learning</em>, o livro gratuito da lista abaixo.
      </li>
      <li>
        <strong>Stacking em camadas:</strong> as previsões de uns modelos viram features de outros. É a técnica por trás do
        AutoGluon. Erickson e colegas, <em>AutoGluon-Tabular: Robust and Accurate AutoML for Structured Data</em> (2020).
      </li>
      <li>
        <strong>Seleção de ensemble:</strong> acrescentar, um por vez, o modelo que mais melhora a média. Caruana,
        Niculescu-Mizil, Crew e Ksikes, <em>Ensemble Selection from Libraries of Models</em> (2004).
      </li>
      <li>
        <strong>Avaliar a busca sem otimismo:</strong> a validação cruzada aninhada repete a busca inteira dentro de cada
        rodada. Está em <a href="#/ml/ajuste-hiperparametros">ajuste de hiperparâmetros</a>.
      </li>
      <li>
        <strong>Busca de arquiteturas (NAS):</strong> o mesmo princípio no deep learning, para escolher as camadas de uma rede.
        Capítulo 3 do livro.
      </li>
    </ul>
  `;
}
