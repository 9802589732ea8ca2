/*
 * Builds the lesson's theory as one HTML template, mixing prose with tables, figures and a Python
 * sample. Its numbers have two origins. The guided project's measurements, the per-degree
 * decomposition and the churn models are imported and formatted on the way in; the other
 * simulation results are typed into the text with a decimal comma. Some sentences restate imported
 * rows by hand, such as the training error falling from 0,083 to 0,060 below the per-degree table,
 * so new data there also calls for new prose. In that table, the order of the partes fields must
 * match the header order, since cells are placed by position alone.
 */
import { formatar } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas, outrosLotes } from '../projetos/overfitting';
import { modelosDeChurn, partesPorGrau } from './dados';
import { figuraAprendizado, figuraChurn, figuraDuplaDescida, figuraPartes } from './figuras';

/**
 * Read once at module load, so later calls of teoria reuse these values. The prose assumes an
 * order among them: piso below boosting.erro, or the "left to gain" difference turns negative,
 * then melhorArvore, then teto. It also says the error rises with more trees, which needs
 * boosting.com400 above boosting.erro. Here tresColunas is the tree's error in the project's own
 * batch, while outrosLotes.tresColunas, used in the same paragraph, is the average over 60 other
 * batches; swapping them would undo the point that a single draw misleads.
 */
const { teto, piso, melhorArvore, arvoreLivre, tresColunas, boosting } = medidas;
/**
 * Used for the project's errors in running text. Differences are taken before formatting, so a
 * printed gap can disagree by 0,1 with the printed terms: with rounding to one place, 9,44 and
 * 5,06 show as 9,4 and 5,1, yet their gap of 4,38 shows as 4,4 and not 4,3. The parameter hides
 * the module-level erro helper inside this function only. That helper varies the decimals by size,
 * three below 10, one from 10, none from 100, and takes a single argument, so map can call it
 * directly without the index being read as a number of decimals.
 */
const umaCasa = (erro: number) => formatar(erro, 1);

/** Três casas para os erros comuns; os enormes, com os algarismos que interessam. */
const erro = (valor: number) => formatar(valor, valor >= 100 ? 0 : valor >= 10 ? 1 : 3);

// Os números das simulações saem de simulacoes.py.
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Um modelo tem <strong>overfitting</strong> quando aprende os dados de treino bem demais, com o ruído junto, e por isso
    erra nos dados novos. O erro de treino é baixo, e o de validação, alto. O contrário é o
    <strong>underfitting</strong>: o modelo é simples demais, e o erro é alto nos dois.
  </p>
  <p>Duas curvas mostram em qual dos casos você está:</p>
  <ul>
    <li>
      a <strong>curva de validação</strong> põe o erro de treino e o de validação contra um hiperparâmetro que controla a
      complexidade: o grau de um polinômio, o <code>max_depth</code> de uma árvore, o k do k-NN, o <code>C</code> de uma SVM;
    </li>
    <li>a <strong>curva de aprendizado</strong> põe os mesmos dois erros contra o número de linhas de treino.</li>
  </ul>
  <p>
    O nome do problema é só o começo. O que interessa é o próximo passo: trocar de modelo, comprar dados, criar features ou
    parar. Cada um tem um custo, e nesta lição a escolha sai de medidas.
  </p>

  <h2>Intuição</h2>
  <p>
    Um aluno decora as respostas de uma lista de exercícios. Na mesma lista, tira 10; numa lista nova, vai mal. Outro não
    estudou e vai mal nas duas. O primeiro é o overfitting, o segundo é o underfitting. Quem entendeu a matéria vai bem nas
    duas, mesmo sem tirar 10 na primeira.
  </p>
  <p>Os dois problemas têm origens diferentes:</p>
  <ul>
    <li>
      <strong>Viés</strong> é o erro de um modelo que supõe coisas simples demais. Uma reta não acompanha uma curva, por
      mais pontos que receba. Viés alto causa underfitting.
    </li>
    <li>
      <strong>Variância</strong> é o quanto o modelo muda quando os dados de treino mudam um pouco. Variância alta causa
      overfitting.
    </li>
  </ul>
  <p>
    Em geral, aumentar a complexidade baixa o viés e sobe a variância. Esse é o dilema. O ponto ideal é onde o erro de
    validação é o menor. No laboratório desta lição, aumente o grau do polinômio: o erro de treino sempre cai, e o de
    validação desenha um U.
  </p>
  <p><strong>Como ler a curva de aprendizado:</strong></p>
  <ul>
    <li>
      <strong>Viés alto:</strong> as duas curvas se encontram cedo, num erro alto. Mais dados não ajudam. Um modelo mais
      flexível ou features melhores, sim.
    </li>
    <li>
      <strong>Variância alta:</strong> o treino é bom, a validação é ruim, e a distância entre os dois diminui conforme os
      dados crescem. Mais dados ajudam, e regularização também.
    </li>
  </ul>
  ${figuraAprendizado()}

  <h2>Fórmula</h2>
  <div class="formula">erro esperado em dados novos =<br>viés² + variância<br>+ ruído irredutível</div>
  <p>
    O ruído vem dos dados: um termômetro impreciso, uma causa que ninguém anotou. Nenhum modelo tem, em média, erro menor que
    ele em dados novos.
  </p>
  <p>
    <strong>De onde vem a fórmula.</strong> Suponha y = f(x) + ε. O ruído ε tem média zero e variância σ². O modelo f̂
    depende dos dados de treino que saíram no sorteio; com outro sorteio, seria outro f̂. Chame de E[f̂] a previsão média
    entre todos os sorteios. Some e subtraia essa média:
  </p>
  <div class="formula">y − f̂ =<br>ε + (f − E[f̂]) + (E[f̂] − f̂)</div>
  <p>
    Agora eleve ao quadrado e tire a média. Os produtos cruzados somem, porque ε não depende do modelo e E[f̂] − f̂ tem média
    zero. Sobram os três quadrados:
  </p>
  <div class="formula">E[(y − f̂)²] =<br>σ² + (f − E[f̂])² + E[(f̂ − E[f̂])²]</div>
  <p>
    São, nesta ordem, o ruído, o viés² e a variância. A conta é exata para o erro quadrático. Para o erro de classificação,
    que só conta certo ou errado, ela não vale nessa forma.
  </p>
  <p>
    <strong>Regularizar</strong> é aceitar um pouco de viés para cortar variância. O treino continua buscando o menor erro, mas
    agora paga por pesos grandes. O Ridge e o Lasso minimizam:
  </p>
  <div class="formula">Ridge: Σ(y − ŷ)² + α × Σ w²<br>Lasso: Σ(y − ŷ)² + α × Σ |w|</div>
  <p>
    Quanto maior o α, mais simples o modelo. Em <code>LogisticRegression</code> e <code>SVC</code>, o parâmetro é o
    <code>C</code>, que funciona ao contrário: menor <code>C</code>, mais regularização. A lição
    <a href="#/ml/regressao-linear">Regressão linear</a>, em que o α se chama λ, mostra o que cada penalidade faz com os pesos.
  </p>

  <h2>A decomposição, medida</h2>
  <p>
    Com dados reais, ninguém separa viés de variância, porque a função verdadeira é desconhecida. Numa simulação dá. Aqui,
    y = sen(2πx) mais um ruído de variância 0,09. Para cada grau de polinômio, sorteamos 500 conjuntos de treino, de 40
    pontos cada, e ajustamos 500 modelos.
  </p>
  ${figuraPartes()}
  ${tabela(
    ['Grau', 'Treino', 'Teste (média)', 'Teste (mediana)', 'Viés²', 'Variância', 'Soma com o ruído'],
    partesPorGrau.map(({ grau, ...partes }) => [
      String(grau),
      ...[partes.treino, partes.media, partes.mediana, partes.vies2, partes.variancia, partes.soma].map(erro),
    ]),
  )}
  <p>Três coisas para ver na tabela:</p>
  <ul>
    <li>
      <strong>A variância pode explodir sem aviso.</strong> Do grau 7 ao 12, o erro médio vai de 0,2 a quase 200, e o
      mediano continua abaixo de 0,3. Quase todos os modelos são razoáveis, e uns poucos sorteios dão desastres, em geral nas
      pontas, onde há poucos dados. Olhe também a pior rodada, e não só a média.
    </li>
    <li>
      <strong>O erro de treino nunca avisa.</strong> Ele cai de 0,083 para 0,060 enquanto o erro de teste explode.
    </li>
    <li>
      <strong>O viés chega a zero no grau 5, mas a medida dele não fica lá.</strong> No grau 9 o viés² medido volta a subir. A previsão média
      foi contaminada pelos modelos extremos, e 500 sorteios não bastam para eles se cancelarem.
    </li>
  </ul>

  <h2>Por que o erro de treino mente, em números</h2>
  <p>
    O modelo foi escolhido para errar pouco justamente naqueles pontos. Por isso, em média, o erro de treino é otimista. Para
    um modelo linear com d parâmetros, n linhas e ruído de variância σ², dá para calcular quanto. A comparação é com valores
    novos de y nas mesmas linhas (seção 7.4 de <em>The Elements of Statistical Learning</em>):
  </p>
  <div class="formula">otimismo =<br>erro com y novos − erro de treino<br>≈ 2 × d × σ² / n</div>
  <p>
    Cada parâmetro gasta um pouco do ajuste seguindo o ruído. Numa simulação com n = 100, σ² = 1 e 2.000 repetições, a
    fórmula acerta:
  </p>
  ${tabela(
    ['Parâmetros (d)', 'Otimismo medido', 'Fórmula'],
    [
      ['5', '0,10', '0,10'],
      ['20', '0,40', '0,40'],
      ['50', '0,99', '1,00'],
      ['90', '1,80', '1,80'],
    ],
  )}
  <p>
    O que conta é d/n. Dobrar as linhas e as colunas juntas deixa o otimismo igual. Desta conta saem o Cp e o AIC, critérios
    que corrigem o erro de treino sem usar validação.
  </p>
  <p>
    <strong>Um teste de capacidade.</strong> Dê ao modelo rótulos sorteados, em que não há nada para aprender. Com 500 linhas
    e 20 colunas de ruído, a árvore e a floresta acertam 100% do treino, e 49% e 46% da validação. A regressão logística
    acerta 61% do treino e 47% da validação. Quem acerta o treino aqui só pode ter decorado. Em 2017, um estudo mostrou que
    redes profundas também decoram rótulos sorteados, em imagens reais. As mesmas redes generalizam bem com os rótulos
    certos. Logo, a capacidade de decorar, sozinha, não explica quem generaliza.
  </p>

  <h2>A distância não é o veredito</h2>
  <p>
    "Treino muito acima da validação quer dizer modelo ruim." Muita gente repete isso, e é falso. Veja cinco modelos em 1.500
    linhas, com 15% dos rótulos trocados e 5 folds, na média de 5 sorteios:
  </p>
  ${tabela(
    ['Modelo', 'Treino', 'Validação', 'Distância'],
    [
      ['Floresta aleatória, padrão', '1,000', '<strong>0,772</strong>', '0,228'],
      ['Floresta, folhas de 20 ou mais', '0,806', '0,769', '0,037'],
      ['Floresta, folhas de 50 ou mais', '0,779', '0,758', '0,021'],
      ['Árvore sem limite', '1,000', '0,669', '0,331'],
      ['Árvore de profundidade 4', '0,781', '0,741', '0,040'],
    ],
  )}
  <p>
    Diminuir a distância da floresta não melhorou a validação: no fim, até a piorou. Cada árvore decora a sua amostra, mas cada uma decora um ruído
    diferente, e a média cancela boa parte dele. Já na árvore sozinha, limitar a profundidade ajudou. A distância é um sinal
    para investigar. Quem decide é a validação.
  </p>
  <p class="destaque">
    Escolha pelo erro de validação. Use a distância para decidir que tipo de remédio testar, e nunca como meta.
  </p>

  <h2>Sabendo onde está o piso</h2>
  <p>
    Um erro de 25 é bom ou ruim? Sozinho, o número não diz. Faltam duas referências (numa nota que se quer alta, como a AUC, os
    nomes se invertem):
  </p>
  <ul>
    <li>
      O <strong>teto</strong> é o erro do baseline, um modelo que não aprendeu nada: o <code>DummyRegressor</code>, que prevê
      sempre a
      média, ou, em classificação, responder sempre a classe majoritária. Sem ele, o número não tem escala: 90% de acurácia é
      pouco quando a classe majoritária tem 95% das linhas. O R² já traz o teto dentro, porque 0 é o erro de prever a média.
    </li>
    <li>
      O <strong>piso</strong> é o erro que ninguém evita. Para estimá-lo, meça a mesma peça várias vezes e calcule a variância
      dentro de cada peça. Em tarefas de julgamento humano, o equivalente é quanto dois especialistas discordam.
    </li>
  </ul>
  <p>
    No projeto guiado, que prevê a dureza de peças, o teto é ${umaCasa(teto)} e o piso, ${umaCasa(piso)}. A árvore de melhor
    profundidade chega a ${umaCasa(melhorArvore)}, e o melhor modelo, a ${umaCasa(boosting.erro)}. Restam cerca de
    ${umaCasa(boosting.erro - piso)} de erro para ganhar, e ${umaCasa(piso)} que nenhum modelo tira. Para baixar o piso, a
    fábrica precisa de um medidor melhor, e não de um algoritmo melhor.
  </p>

  <h2>Boosting e parada antecipada</h2>
  <p>
    A regra que se ouve é: boosting com árvores demais tem overfitting. O efeito existe, mas pode ser pequeno. Numa base
    de 300 linhas, com 10 sementes e 600 árvores, o erro de teste foi:
  </p>
  ${tabela(
    ['Configuração', 'O menor erro no caminho', 'Com as 600 árvores', 'Com a parada interna'],
    [
      ['taxa 0,1, profundidade 3', '3,33', '3,34', '3,91'],
      ['taxa 0,3, profundidade 5', '4,73', '4,73', '5,29'],
    ],
  )}
  <p>
    A primeira coluna é o melhor possível: o número de árvores escolhido olhando o próprio teste. Usar todas custou quase
    nada a mais. A parada interna do scikit-learn (<code>n_iter_no_change=10</code>, <code>validation_fraction=0.2</code>)
    piorou o resultado, porque separa 20% das linhas para decidir quando parar, e eram só 300.
  </p>
  <p>
    No projeto guiado, a subida aparece e é modesta: ${umaCasa(boosting.erro)} com ${boosting.arvores} árvores,
    ${umaCasa(boosting.com400)} com 400. Numa floresta aleatória, nem isso: de 200 para 500 árvores, o erro foi de 4,83 a
    4,87, uma diferença do tamanho do acaso.
  </p>
  <p>
    Com poucas linhas, escolha o número de árvores por validação cruzada e treine de novo com tudo. Com muitas, a parada
    antecipada é excelente, principalmente para poupar tempo. Isso vale para estas bases e configurações: com dados muito
    ruidosos ou taxas altas, a subida pode ser maior, como no log loss da lição de
    <a href="#/ml/ensembles/teoria">boosting</a>. Em redes neurais a parada antecipada pesa mais; veja
    <a href="#/deep-learning/regularizacao">Regularização</a>.
  </p>

  <h2>Além do U: dupla descida</h2>
  <p>
    O U da validação não é a história toda. Em 2019, um estudo mostrou o que vem depois: quando o número de parâmetros passa
    do número de linhas, o erro de teste volta a cair.
  </p>
  ${figuraDuplaDescida()}
  <p>
    Por que o pico? Com p = n, uma única solução passa por todos os pontos de treino. Para seguir até o ruído, ela precisa de
    pesos enormes. Com p muito maior que n, infinitas soluções passam pelos pontos, e a pseudoinversa fica com a de menor
    norma, a dos menores pesos. É uma regularização que ninguém pediu. Aqui, p = 800 deu 0,24, melhor que qualquer p
    abaixo de 40. Uma regressão linear nas 20 colunas originais daria 0,19. E um Ridge leve tirou o pico: 0,55 em p = 40.
  </p>
  <p>
    <strong>Na prática,</strong> a complexidade de um modelo é o que o treino consegue fazer com os parâmetros, e não quantos
    eles são. Continue escolhendo pela validação. E não descarte um modelo enorme só porque ele tem mais parâmetros que
    linhas.
  </p>

  <h2>Quando usar</h2>
  <p>
    Em todo projeto. Compare com o teto e com o piso, nesta ordem, o treino, a validação e o teste. A tabela diz o que cada
    combinação sugere:
  </p>
  ${tabela(
    ['O que você vê', 'Causa provável', 'O que fazer'],
    [
      [
        'Validação perto do teto',
        'Não há sinal, ou há um erro no pipeline',
        'Revise os dados e o alvo antes de trocar de modelo',
      ],
      ['Validação perto do piso', 'O modelo esgotou o problema', 'Pare: só dados melhores ajudam'],
      [
        'Treino e validação ruins e juntos',
        'Underfitting',
        'Modelo mais flexível, features melhores, menos regularização',
      ],
      ['Treino ótimo, validação ruim', 'Variância', 'Teste os remédios abaixo e olhe a curva de aprendizado'],
      [
        'Validação ótima, teste ruim',
        'Overfitting à validação, ou dados que mudaram',
        'Veja <a href="#/ml/automl">AutoML</a> e <a href="#/ml/validacao-cruzada">Validação cruzada</a>',
      ],
      [
        'Treino e validação bons demais',
        'Vazamento de dados',
        'Procure a coluna suspeita antes de comemorar',
      ],
      [
        'Validação melhor que o treino',
        'Dropout ligado só no treino, ou uma divisão de sorte',
        'Avalie as duas partes do mesmo jeito',
      ],
      [
        'Teste bom, produção ruim',
        'Em geral não é overfitting: os dados mudaram',
        'Monitore a distribuição e treine de novo',
      ],
    ],
  )}
  <p>
    A curva de validação escolhe um hiperparâmetro de complexidade. A curva de aprendizado decide se vale a pena coletar ou
    rotular mais dados.
  </p>
  <p>
    <strong>Qual remédio rende mais?</strong> Comparamos vários numa árvore de regressão com 300 linhas, 5 colunas úteis e 20
    inúteis, em 15 repetições. Prever a média dá 25,0, e o ruído é 1,0.
  </p>
  ${tabela(
    ['Remédio', 'Erro de teste'],
    [
      ['Nenhum (árvore livre)', '14,3'],
      ['Dobrar as linhas', '12,2'],
      ['Limitar <code>max_depth</code>, com busca', '11,6'],
      ['Limitar <code>min_samples_leaf</code>, com busca', '10,8'],
      ['Tirar as 20 colunas inúteis', '10,5'],
      ['Floresta aleatória', '6,5'],
      ['Floresta aleatória com o dobro das linhas', '5,3'],
    ],
  )}
  <p>
    Ali, trocar de família rendeu mais que dobrar os dados. Um remédio custa minutos; dados podem custar meses. Por isso, teste.
    E repita o teste com outros dados, porque um sorteio sozinho engana. No projeto guiado, tirar as colunas inúteis levou a
    árvore de ${umaCasa(arvoreLivre)} a ${umaCasa(tresColunas)}, mas, em 60 outros lotes, o erro médio caiu de
    ${umaCasa(outrosLotes.seisColunas)} para ${umaCasa(outrosLotes.tresColunas)}.
  </p>
  <p><strong>Contra o overfitting:</strong></p>
  <ul>
    <li>mais dados;</li>
    <li>
      um modelo mais simples: grau menor, <code>max_depth</code> menor, <code>min_samples_leaf</code> maior, k maior no k-NN;
    </li>
    <li>regularização: Ridge, Lasso, <code>C</code> menor, dropout;</li>
    <li>parada antecipada;</li>
    <li>menos features;</li>
    <li>bagging, como na floresta aleatória.</li>
  </ul>
  <p><strong>Contra o underfitting:</strong></p>
  <ul>
    <li>um modelo mais flexível;</li>
    <li>features melhores, ou interações entre elas;</li>
    <li>menos regularização;</li>
    <li>mais tempo de treino, em redes e boosting.</li>
  </ul>
  <p class="destaque">
    Um erro de treino quase zero não é, sozinho, notícia boa nem ruim. O número que importa é o da validação, simples ou
    cruzada.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós das curvas</h3>
      <ul>
        <li>Mostram viés e variância num desenho.</li>
        <li>Dizem se mais dados vão ajudar, antes de você pagar por eles.</li>
        <li>Orientam a escolha dos hiperparâmetros.</li>
        <li>Já vêm no scikit-learn: <code>validation_curve</code> e <code>learning_curve</code>.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Cada ponto custa um treino por fold.</li>
        <li>Com poucos dados, as curvas tremem.</li>
        <li>Só um hiperparâmetro varia de cada vez.</li>
        <li>A conclusão vale para aquele modelo, e não para os outros.</li>
        <li>Se você escolher pelo teste em vez da validação, a nota final sai otimista.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>Três modelos preveem quais clientes vão cancelar um serviço (churn). A acurácia de cada um:</p>
  ${tabela(
    ['Modelo', 'Treino', 'Validação', 'Diagnóstico'],
    modelosDeChurn.map(({ nome, treino, validacao, laudo, porque }) => [
      nome,
      formatar(treino),
      formatar(validacao),
      `<strong>${laudo}</strong>: ${porque}`,
    ]),
  )}
  ${figuraChurn()}
  <p>
    Para a árvore, limite o <code>max_depth</code> com uma curva de validação, ou use um ensemble. Para a regressão logística,
    acrescente features. As curvas de aprendizado confirmariam: na árvore, duas curvas bem afastadas; na regressão logística,
    duas curvas baixas e juntas.
  </p>
  <p>
    <strong>A decomposição de um erro, na mão.</strong> Num certo ponto, o valor verdadeiro é f = 10, e o ruído tem σ² = 4.
    Quatro treinos diferentes previram 11, 13, 9 e 11.
  </p>
  <ol>
    <li>A previsão média é 44 ÷ 4 = 11. O viés² é (11 − 10)² = 1.</li>
    <li>A variância é (0² + 2² + (−2)² + 0²) ÷ 4 = 2.</li>
    <li>O erro esperado é 4 + 1 + 2 = 7. Até um modelo perfeito erraria 4.</li>
  </ol>
  <p>
    <strong>O otimismo de um treino.</strong> Com d = 20 parâmetros, n = 200 linhas e σ² = 4, o erro de treino fica, em média,
    2 × 20 × 4 ÷ 200 = 0,8 abaixo do erro com valores novos.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    Aqui <code>X</code> e <code>y</code> são de classificação. <code>X_tr</code>, <code>y_tr</code>, <code>X_va</code> e
    <code>y_va</code> são o treino e a validação de uma regressão, e <code>repeticoes</code> é uma tabela com as medidas
    repetidas de cada peça.
  </p>
  ${codigo(py`
    import numpy as np
    from sklearn.dummy import DummyRegressor
    from sklearn.ensemble import GradientBoostingRegressor
    from sklearn.linear_model import Lasso, LogisticRegression, Ridge
    from sklearn.metrics import mean_squared_error
    from sklearn.model_selection import cross_val_score, learning_curve, validation_curve
    from sklearn.tree import DecisionTreeClassifier

    # 1. Curva de validação: que profundidade?
    treino, validacao = validation_curve(
        DecisionTreeClassifier(random_state=42), X, y,
        param_name='max_depth', param_range=range(1, 11), cv=5)
    print(treino.mean(axis=1))       # uma média por profundidade
    print(validacao.mean(axis=1))

    # 2. Curva de aprendizado: mais dados ajudam?
    # Sem shuffle, cada tamanho pega as primeiras linhas.
    tamanhos, treino, validacao = learning_curve(
        DecisionTreeClassifier(max_depth=5, random_state=42), X, y,
        train_sizes=np.linspace(0.1, 1.0, 5), cv=5,
        shuffle=True, random_state=42)
    print(tamanhos, treino.mean(axis=1), validacao.mean(axis=1))

    # 3. Regularização
    Ridge(alpha=1.0)
    Lasso(alpha=0.1)
    LogisticRegression(C=0.1)        # C menor = mais regularização

    # 4. O teto e o piso do erro
    teto = -cross_val_score(DummyRegressor(), X_tr, y_tr, cv=5,
                            scoring='neg_mean_squared_error').mean()
    piso = repeticoes.groupby('peca')['dureza'].var(ddof=1).mean()

    # 5. Boosting: quantas árvores?
    boosting = GradientBoostingRegressor(n_estimators=500, random_state=0).fit(X_tr, y_tr)
    erros = [mean_squared_error(y_va, p) for p in boosting.staged_predict(X_va)]
    melhor_n = np.argmin(erros) + 1

    # 6. Capacidade: o modelo consegue decorar rótulos sorteados?
    y_acaso = np.random.default_rng(0).permutation(y)
    arvore = DecisionTreeClassifier(random_state=42).fit(X, y_acaso)
    print(arvore.score(X, y_acaso))  # 1.0: decorou tudo
  `)}

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Otimismo, AIC, BIC e graus de liberdade efetivos:</strong> <em>The Elements of Statistical Learning</em>, seções
      7.4 a 7.7.
    </li>
    <li>
      <strong>A decomposição com outras perdas:</strong> a seção 7.3 do mesmo livro, e o artigo de Pedro Domingos sobre uma
      decomposição unificada (2000), que inclui o erro de classificação.
    </li>
    <li>
      <strong>A visão bayesiana:</strong> a evidência do modelo pune a complexidade sem precisar de validação.
      <em>Pattern Recognition and Machine Learning</em>, seção 3.4.
    </li>
    <li>
      <strong>Dupla descida em redes:</strong> ela aparece também ao longo das épocas e com o tamanho da rede. É o artigo
      <em>Deep Double Descent</em>, de 2019, na lista de leituras.
    </li>
    <li>
      <strong>Teoria da capacidade:</strong> a dimensão VC mede quantos pontos uma família de modelos consegue separar de todas
      as formas. <em>The Elements of Statistical Learning</em>, seção 7.9.
    </li>
    <li>
      <strong>Overfitting à validação:</strong> quem testa centenas de modelos na mesma validação escolhe em parte o mais
      sortudo. É a maldição do vencedor, tratada em <a href="#/ml/automl">AutoML</a>.
    </li>
  </ul>
`;
