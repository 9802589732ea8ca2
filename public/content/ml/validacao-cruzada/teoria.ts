/*
 * Builds the HTML of a theory lesson on validating models, as one template that is filled in when
 * teoria is called. Measured values come from the project's medidas and from the simulation
 * tables, pass through small formatters and land in sentences and table rows; figures come from
 * functions called without arguments. The holdout margins are worked out on the page: 100 rows
 * give 100 × 1.96 × √(0.16 / 100) = 7.84 points, shown with one decimal. Many conclusions, such as
 * the drop from 0,088 to about 0,05, are typed prose, so reread the sentences around a value
 * whenever its data changes.
 */
import { comSinal, formatar, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/validacao-cruzada';
import { errosPadrao, estimativas, intervalosDaAuc, vazamentos } from './dados';
import { figuraCampeao, figuraDivisoes, figuraRodadas, figuraVazamentos } from './figuras';

/**
 * The prose depends on the shape and order of these values. cortes is read at positions 0 to 3, in
 * time order: the text puts the first two before the change in pump operation at week 28 and the
 * last two after it, so sorting or shortening the list would break that paragraph. porLinhas and
 * porBombas each supply floresta and logistica, and the paragraph on the swapped leader holds only
 * while the forest wins by rows and the logistic model wins by pumps. icLinhas and icBombas must
 * be lower and upper ends, in that order, because intervalo prints them as they come.
 */
const { porLinhas, porBombas, cortes, icLinhas, icBombas } = medidas;
/**
 * Each of the three entries pairs vazada, the score with the leak, with honesta, the score when
 * the same step is done inside the training part or with groups kept together. The text presents
 * every pair as an inflated score beside a fair one, so swapping the two fields would reverse the
 * lesson without any type error. The scale case is not read here: its 0,9789 is typed in the
 * paragraph and has to be updated by hand. oversampling.vazada goes straight to formatar with no
 * second argument, while the other five values go through nota.
 */
const { selecao, oversampling, entidade } = vazamentos;
/**
 * Gives scores, deviations, standard errors and interval widths the same precision, so that
 * numbers compared in a sentence or a column line up. Three places are needed because some of the
 * differences discussed are only a few thousandths: 0,842 against 0,838 would both read 0,84 with
 * two. Biases use comSinal instead, since their sign carries the meaning, and coverages use
 * porcento. Changing the 3 also changes both ends of intervalo, but not the numbers typed in the
 * prose, which would then show a different precision from their neighbours.
 */
const nota = (valor: number) => formatar(valor, 3);
/**
 * Takes the first two items as lower and upper end, without sorting them or checking that they
 * exist. The ! marks only satisfy the compiler and do nothing at run time, so the caller must pass
 * at least two numbers, lowest first; further items are ignored. The readonly parameter also
 * accepts constant tuples. With [0.7, 0.9] the result is both ends formatted by nota and joined by
 * " a ", which fits the Portuguese sentence comparing the interval from resampled rows with the
 * one from resampled pumps.
 */
const intervalo = ([de, ate]: readonly number[]) => `${nota(de!)} a ${nota(ate!)}`;

/** Quantos pontos percentuais uma acurácia de 0,80 pode errar para cada lado, em 95% dos testes de n linhas. */
const margem = (n: number) => `± ${formatar(100 * 1.96 * Math.sqrt((0.8 * 0.2) / n), 1)}`;

// Os números das simulações saem de simulacoes.py.
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Um modelo só mostra o que vale em dados que nunca viu. Há três famílias de técnicas para guardar esses dados e medir a
    nota neles:
  </p>
  <ul>
    <li>
      <strong>Holdout:</strong> uma divisão só, por exemplo 70% para treino e 30% para teste, com
      <code>train_test_split</code>. Muitas vezes são três partes: treino, validação (para escolher hiperparâmetros) e teste
      (para a avaliação final, uma vez só).
    </li>
    <li>
      <strong>Validação cruzada K-Fold:</strong> corte os dados em k partes, os <em>folds</em>. Treine em k − 1 e teste na que
      sobrou. Repita k vezes, cada vez com outro fold no teste. O resultado são a média e o desvio das k notas.
    </li>
    <li>
      <strong>Bootstrapping:</strong> sorteie n exemplos com reposição para o treino. Os que nunca saíram, cerca de 36,8%, são
      o teste (em inglês, <em>out-of-bag</em>). Repita muitas vezes.
    </li>
  </ul>
  <p>
    <strong>Antes de escolher a técnica, pergunte: em que situação o modelo vai ser usado?</strong> A validação deve imitar o uso real. Uma
    divisão mais fácil que a vida dá uma nota alta e um modelo que decepciona em produção.
  </p>

  <h2>Intuição</h2>
  <p>
    Dar nota por uma divisão só é como avaliar um aluno por uma única folha de questões: ele pode ter dado sorte. A validação
    cruzada usa k folhas diferentes, e cada exemplo é testado exatamente uma vez. A média é mais confiável, e o desvio mostra
    quanto a nota balança.
  </p>
  <p>Há variantes para cada tipo de dado:</p>
  <ul>
    <li>
      <strong>Estratificada</strong> (<code>StratifiedKFold</code>): cada fold mantém a proporção das classes. Com classes
      desbalanceadas, é essencial.
    </li>
    <li>
      <strong>Leave-one-out:</strong> k = n, um exemplo por fold. O treino usa quase todos os dados, mas são n treinos.
    </li>
    <li>
      <strong>Séries temporais</strong> (<code>TimeSeriesSplit</code>): o teste vem sempre depois do treino. Embaralhar
      deixaria o modelo ver o futuro.
    </li>
    <li>
      <strong>Por grupos</strong> (<code>GroupKFold</code>): todos os exames de um paciente ficam no mesmo fold.
    </li>
  </ul>
  ${figuraDivisoes()}
  <p>
    O maior perigo é o <strong>vazamento</strong>: usar no treino alguma informação do teste. A defesa básica é pôr todo o
    preparo dos dados num <code>Pipeline</code>. Assim ele é ajustado de novo em cada fold, só com a parte de treino.
  </p>

  <h2>Fórmula</h2>
  <p>A nota da validação cruzada é a média das notas dos k folds, e o desvio mede o quanto elas se espalham:</p>
  <div class="formula">nota = (1/k) × Σ notaᵢ<br>desvio = √[(1/k) × Σ (notaᵢ − média)²]</div>
  <p>
    Este desvio divide por k, como o <code>std</code> do NumPy. O pandas e o projeto guiado dividem por k − 1. Com poucos
    folds, a diferença aparece.
  </p>
  <p>
    <strong>De onde vêm os 36,8% do bootstrap.</strong> Num sorteio, um exemplo escapa com chance 1 − 1/n. São n sorteios
    independentes:
  </p>
  <div class="formula">P(ficar de fora) = (1 − 1/n)ⁿ<br>→ e⁻¹ ≈ 0,368 quando n cresce</div>
  <p>
    Para ver o limite, tire o logaritmo: ln[(1 − 1/n)ⁿ] = n × ln(1 − 1/n) ≈ n × (−1/n) = −1. Logo, cerca de 63,2% dos exemplos
    aparecem ao menos uma vez.
  </p>
  <p>
    <strong>A precisão de um holdout.</strong> Uma acurácia p, medida em n linhas de teste, é uma proporção. Ela tem a margem
    de uma pesquisa eleitoral:
  </p>
  <div class="formula">erro padrão = √[p(1 − p)/n]<br>margem de 95% ≈ 1,96 × erro padrão</div>
  ${tabela(
    ['Linhas de teste', 'Margem, com acurácia de 0,80', 'Leitura'],
    [
      ['100', `${margem(100)} pontos`, 'não separa 0,75 de 0,85'],
      ['1.000', `${margem(1000)} pontos`, 'separa diferenças grandes'],
      ['10.000', `${margem(10000)} ponto`, 'serve para ajustes finos'],
    ],
  )}
  <p>
    Por causa da raiz quadrada, cortar a margem pela metade pede quatro vezes mais linhas. E a conta supõe linhas
    independentes. Se elas se repetem, como nas semanas de uma mesma bomba, a precisão real é pior.
  </p>
  <p>
    <strong>O tamanho dos folds.</strong> No <code>KFold</code> do scikit-learn, cada fold tem ⌊n/k⌋ exemplos, e os primeiros
    <code>n % k</code> ganham mais um. Com n = 10 e k = 3, os tamanhos são 4, 3 e 3.
  </p>

  <h2>O que a nota estima, de verdade</h2>
  <p>Duas perguntas se parecem:</p>
  <ul>
    <li><strong>Condicional:</strong> quanto erra <em>este</em> modelo, treinado com estes dados?</li>
    <li>
      <strong>Esperada:</strong> quanto erra, em média, um modelo feito <em>deste jeito</em>, com outros dados de treino do
      mesmo tamanho?
    </li>
  </ul>
  <p>
    O negócio quer a primeira. A validação cruzada responde principalmente à segunda. Bates, Hastie e Tibshirani (2023)
    mostraram isso para a regressão linear, e a seção 7.12 do <em>Elements of Statistical Learning</em> chega ao mesmo ponto com
    simulações.
  </p>
  <p>
    Dá para ver o efeito. Esta simulação treina uma regressão logística com 100 linhas, 150 vezes, e usa 20.000 linhas
    separadas para saber a nota verdadeira de cada modelo. O viés é quanto a estimativa erra em média; o desvio, quanto ela
    oscila; a correlação, quanto ela acompanha a nota verdadeira:
  </p>
  ${tabela(
    ['Método', 'Viés', 'Desvio', 'Correlação'],
    estimativas.map(({ metodo, vies, desvio, correlacao }) => [
      metodo,
      comSinal(vies, 3),
      nota(desvio),
      formatar(correlacao),
    ]),
  )}
  <p>Diferenças de poucos milésimos são ruído da simulação. O resto ensina quatro coisas:</p>
  <ol>
    <li>
      <strong>O holdout foi o mais instável.</strong> O desvio caiu de 0,088 para cerca de 0,05 com a validação cruzada.
    </li>
    <li>
      <strong>Poucos folds dão uma nota pessimista.</strong> Cada treino vê menos linhas que o modelo final; com 2 folds, só a
      metade. Com 1.000 linhas, esse viés caiu para −0,002, porque a curva de aprendizado já era quase plana.
    </li>
    <li>
      <strong>Passar de 5 ou 10 folds traz pouco.</strong> O leave-one-out não teve variância maior aqui, embora possa ter com
      outros modelos. O custo de n treinos continua.
    </li>
    <li>
      <strong>A correlação ficou em 0,15 ou menos.</strong> Uma nota de validação mais alta diz muito pouco sobre aquele modelo
      ter saído melhor que outro feito pelo mesmo processo.
    </li>
  </ol>
  <p class="destaque">
    A validação cruzada avalia a receita (preparo, algoritmo e hiperparâmetros), e não um arquivo de modelo. Escolhida a receita,
    treine de novo com todos os dados de desenvolvimento. Esse modelo final a validação nunca mediu: a nota dele vem do teste
    reservado.
  </p>

  <h2>Quanto confiar na média dos folds</h2>
  <p>
    É tentador calcular o erro padrão da média como desvio/√k. Essa conta supõe k notas independentes, e elas não são: dois
    treinos quaisquer compartilham a maior parte das linhas. Bengio e Grandvalet (2004) provaram que, só com as notas, não existe
    um estimador sem viés da variância do K-Fold.
  </p>
  <p>
    Veja, numa simulação parecida, o erro padrão ingênuo ao lado do desvio real da estimativa. A cobertura é a parte dos intervalos t
    de 95% que contém o valor certo:
  </p>
  ${tabela(
    ['Cenário', 'Erro ingênuo', 'Desvio real', 'Cobertura'],
    errosPadrao.map(({ linhas, folds, ingenuo, real, cobertura }) => [
      `${formatar(linhas, 0)} linhas, ${folds} folds`,
      nota(ingenuo),
      nota(real),
      porcento(cobertura),
    ]),
  )}
  <p>
    Foi menos dramático do que a teoria sugere. O erro ingênuo ficou um pouco curto, e a cobertura, um pouco abaixo dos 95%
    prometidos. Só que este era o caso favorável: linhas independentes e um modelo
    estável. Há casos publicados com cobertura bem abaixo de 95%. Use o intervalo como ordem de grandeza, e não como garantia.
  </p>
  <p>
    Com grupos, o intervalo por linhas fica estreito demais. No projeto guiado, o intervalo da AUC foi de ${intervalo(icLinhas)}
    sorteando linhas e de ${intervalo(icBombas)} sorteando bombas.
  </p>

  <h2>Vazamento: nem todos pesam igual</h2>
  <p>Quatro formas de vazamento, medidas em dados cuja resposta certa é conhecida:</p>
  ${figuraVazamentos()}
  <ul>
    <li>
      <strong>Escala.</strong> Nos tumores de <code>load_breast_cancer</code>, ajustar o <code>StandardScaler</code> antes da
      validação deu 0,9789, o mesmo que dentro do fold. A média e o desvio de muitas linhas quase não mudam de um fold para
      outro. Use o pipeline mesmo assim, porque nem sempre é desse jeito.
    </li>
    <li>
      <strong>Seleção de features.</strong> São 100 linhas e 2.000 colunas de puro ruído, em 10 repetições. Escolher as colunas
      antes deu ${nota(selecao.vazada)}; escolher em cada fold, ${nota(selecao.honesta)}. A seção 7.10.2 do
      <em>Elements of Statistical Learning</em> chama as duas de jeito errado e jeito certo.
    </li>
    <li>
      <strong>Oversampling antes do corte.</strong> A mesma linha copiada cai no treino e no teste. Com ruído e uma floresta, a
      AUC foi ${formatar(oversampling.vazada)}; balanceando só a parte de treino, ${nota(oversampling.honesta)}. A lição
      <a href="#/ml/dados-desbalanceados">Dados desbalanceados</a> mostra como fazer.
    </li>
    <li>
      <strong>Entidade repetida.</strong> São 40 máquinas com 30 linhas cada. A floresta passou de ${nota(entidade.honesta)} com
      <code>GroupKFold</code> a ${nota(entidade.vazada)} com K-Fold por linhas, porque aprendeu a reconhecer a máquina.
    </li>
  </ul>
  <p>
    <strong>Regra prática: o mais perigoso é o que usa o y ou deixa reconhecer a mesma linha.</strong> Entram aí a seleção de
    features, o target encoding, o oversampling e as linhas duplicadas.
  </p>
  <p>
    <strong>O teste do rótulo embaralhado.</strong> Embaralhe o y e rode o processo inteiro de novo. Sem relação com as
    features, a nota deve ficar perto do acaso. Uma AUC alta quer dizer que o processo vaza. O teste é barato, mas só pega o
    vazamento que sobrevive ao embaralhamento. Seleção e oversampling, sim. Uma coluna calculada a partir do y verdadeiro, não:
    ela foi feita antes. É a etapa 3 do projeto guiado.
  </p>

  <h2>Grupos e tempo</h2>
  <p>
    <strong>Grupos.</strong> Trinta linhas de uma bomba não são trinta observações independentes. Separe por entidade com
    <code>GroupKFold</code> ou, com classes raras, <code>StratifiedGroupKFold</code>. A escolha depende do uso. Se o modelo só vai
    prever bombas que já conhece, ver a mesma bomba no treino é legítimo. Se vai receber bombas novas, não é.
  </p>
  <p>
    O projeto guiado mostra isso numa frota simulada, com 30 bombas para desenvolver o modelo e 6 reservadas para o teste:
  </p>
  ${figuraCampeao()}
  <p>
    Por linhas, a floresta tem ${nota(porLinhas.floresta)}, e a logística, ${nota(porLinhas.logistica)}. Por bombas, são
    ${nota(porBombas.floresta)} e ${nota(porBombas.logistica)}. A validação errada não só inflou a nota:
    <strong>ela trocou quem fica à frente</strong>. Com tão poucas bombas, a vantagem da logística não está provada (o teste do
    projeto dá t = 0,91). Mas a da floresta era falsa, e é ela que iria para produção.
  </p>
  <p>
    <strong>Tempo.</strong> Numa série simulada, cujo nível vagueia, o erro absoluto médio foi 0,43 com K-Fold embaralhado e 0,74
    com <code>TimeSeriesSplit</code>. É 70% a mais, para o mesmo modelo: embaralhar põe vizinhos no tempo dos dois lados. A
    lição <a href="#/ml/series-temporais">Séries temporais</a> trata só disso. Dois cuidados a mais:
  </p>
  <ul>
    <li>
      <strong>Deixe um gap igual ao horizonte.</strong> Se o alvo olha 30 dias à frente, a linha de ontem ainda não tem resposta.
      Ela não pode estar no treino. Use <code>TimeSeriesSplit(gap=...)</code>. Na mesma série, um gap de 20 passos levou o erro
      de 0,74 a 0,77.
    </li>
    <li>
      <strong>Olhe a nota por período.</strong> No projeto, a operação das bombas muda na semana 28. A AUC foi
      ${nota(cortes[0]!)} e ${nota(cortes[1]!)} nos dois primeiros cortes e ${nota(cortes[2]!)} e ${nota(cortes[3]!)} nos dois
      últimos. Uma média só diria que o modelo é razoável.
    </li>
  </ul>

  <h2>Comparar dois modelos com honestidade</h2>
  <p>O modelo A tirou 0,842, e o B, 0,838. A diferença é real? Três regras:</p>
  <ol>
    <li>
      <strong>Use os mesmos folds para os dois.</strong> Compare a diferença fold a fold. Assim, a sorte da divisão atinge os
      dois por igual.
    </li>
    <li>
      <strong>Não use o teste t comum nessas diferenças.</strong> Os treinos compartilham dados, e o desvio sai menor do que
      deveria.
    </li>
    <li>
      <strong>Use o t corrigido</strong>, de Nadeau e Bengio, que soma um termo pela sobreposição:
    </li>
  </ol>
  <div class="formula">t corrigido = média(d) / √v<br>v = s² × (1/J + n_teste/n_treino)</div>
  <p>
    Aqui, d são as J diferenças, e s² é a variância delas. Com 5 folds, n_teste/n_treino = 1/4. Esse termo não diminui com mais
    repetições, porque repetir não cria dados novos.
  </p>
  <p>Uma simulação com 300 linhas, 10 repetições de 5 folds e 5% de significância mostra a diferença entre os dois testes:</p>
  ${tabela(
    ['Situação simulada', 'O t comum declarou diferença', 'O t corrigido declarou diferença'],
    [
      ['Modelos igualmente bons (o certo é não declarar)', '61%', '4%'],
      ['Diferença real de 3 pontos (o certo é declarar)', '70%', '9%'],
    ],
  )}
  <p>
    O t comum inventa um vencedor em mais da metade das vezes. O corrigido fica perto dos 5% prometidos, mas com 300 linhas quase
    não enxerga uma diferença real. Com poucos dados, muitas vezes não dá para saber. A regra de decisão é ficar com o modelo
    mais simples, como na regra de um desvio padrão de <a href="#/ml/ajuste-hiperparametros/teoria">Ajuste de hiperparâmetros</a>.
  </p>
  <p>A correção foi deduzida para divisões sorteadas por linhas. Com grupos, ela é uma aproximação.</p>

  <h2>Bootstrap para o intervalo da métrica</h2>
  <p>Acurácia tem fórmula para a margem. Para a AUC ou o F1, sorteie:</p>
  <ol>
    <li>tire uma amostra das linhas de teste, com reposição e do mesmo tamanho;</li>
    <li>recalcule a métrica com as mesmas previsões, sem treinar de novo;</li>
    <li>repita de 500 a 2.000 vezes;</li>
    <li>fique com os percentis 2,5 e 97,5: são as pontas do intervalo de 95%.</li>
  </ol>
  <p>
    Funciona? Foram simulados 300 testes de cada tamanho, com 500 sorteios em cada um. A AUC verdadeira é 0,802, e 20% das linhas
    são positivas:
  </p>
  ${tabela(
    ['Linhas de teste', 'Largura média do intervalo', 'Intervalos que contêm a AUC verdadeira'],
    intervalosDaAuc.map(({ linhas, largura, cobertura }) => [
      formatar(linhas, 0),
      nota(largura),
      porcento(cobertura),
    ]),
  )}
  <p>
    A cobertura fica um pouco abaixo dos 95%, mas perto. Repare na primeira linha: uma AUC de 0,80 medida em 100 linhas pode ser
    qualquer coisa entre 0,70 e 0,90.
  </p>
  <p class="destaque">
    Sorteie a unidade certa. Se cada entidade tem várias linhas, sorteie entidades, com todas as linhas delas. Senão, o intervalo
    sai estreito demais. Um teste de 240 linhas de 6 bombas é um teste de 6 bombas.
  </p>

  <h2>Quando usar</h2>
  <p>Responda às perguntas em ordem. Cada uma tira uma armadilha do caminho:</p>
  ${tabela(
    ['Pergunta', 'Se sim', 'Ferramenta'],
    [
      [
        '<strong>1. O modelo vai prever o futuro?</strong>',
        'Treine no passado e teste depois, com gap igual ao horizonte',
        '<code>TimeSeriesSplit(gap=...)</code>',
      ],
      [
        '<strong>2. Vai encontrar entidades novas (cliente, paciente, máquina)?</strong>',
        'Deixe cada entidade de um lado só',
        '<code>GroupKFold</code>, <code>StratifiedGroupKFold</code>',
      ],
      [
        '<strong>3. As duas coisas?</strong>',
        'Corte no tempo e separe as entidades, num laço seu',
        'filtros do pandas',
      ],
      [
        '<strong>4. A classe é rara?</strong>',
        'Mantenha a proporção em cada fold',
        '<code>StratifiedKFold</code>',
      ],
      [
        '<strong>5. São só algumas centenas de linhas?</strong>',
        'Repita a validação',
        '<code>RepeatedStratifiedKFold</code>; leave-one-out, se for barato',
      ],
      [
        '<strong>6. O treino é caro, ou há milhões de linhas?</strong>',
        'Uma divisão só basta',
        'um holdout grande',
      ],
      [
        '<strong>7. Vai escolher hiperparâmetros?</strong>',
        'Avalie a busca inteira por fora',
        'validação aninhada, em <a href="#/ml/ajuste-hiperparametros">Ajuste de hiperparâmetros</a>',
      ],
    ],
  )}
  <p>
    Se nenhuma resposta foi sim, use K-Fold com k = 5 ou 10. Em todos os casos, guarde um teste final intocado e dê à nota final
    uma margem, com o bootstrap.
  </p>
  <p class="destaque">
    Em classificadores, <code>cross_val_score(modelo, X, y, cv=5)</code> já usa <code>StratifiedKFold</code>, mas sem embaralhar.
    Se os dados estão ordenados, passe <code>cv=StratifiedKFold(5, shuffle=True, random_state=42)</code>.
  </p>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>O K-Fold usa todos os dados para treinar e para testar.</li>
        <li>Dá uma média e um desvio, e não um número solto.</li>
        <li>O bootstrap estima a incerteza de qualquer métrica.</li>
        <li>O holdout é rápido e simples.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>O K-Fold treina k modelos.</li>
        <li>O holdout depende da sorte da divisão.</li>
        <li>O leave-one-out é caro, e a variância dele pode ser alta com modelos instáveis.</li>
        <li>A nota mede a receita, e não o modelo específico.</li>
        <li>O desvio entre os folds não é um erro padrão confiável.</li>
        <li>Os dados vazam com facilidade quando o preparo fica fora do pipeline.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>Uma validação com 5 folds deu as acurácias 0,80, 0,85, 0,78, 0,82 e 0,75.</p>
  ${figuraRodadas()}
  <ol>
    <li><strong>Média:</strong> (0,80 + 0,85 + 0,78 + 0,82 + 0,75) / 5 = 4,00 / 5 = 0,80.</li>
    <li>
      <strong>Distâncias até a média:</strong> 0; 0,05; −0,02; 0,02; −0,05. Os quadrados são 0; 0,0025; 0,0004; 0,0004; 0,0025, e
      somam 0,0058.
    </li>
    <li><strong>Desvio:</strong> √(0,0058 / 5) = √0,00116 ≈ 0,034. O resultado é 0,80 ± 0,03.</li>
    <li>
      <strong>E com um holdout?</strong> Se o teste fosse só o fold 2, você anunciaria 0,85. Se fosse só o fold 5, 0,75.
    </li>
    <li>
      <strong>Bootstrap com n = 5:</strong> a chance de um exemplo ficar de fora é (4/5)⁵ = 0,328. Com n grande, ela tende a 0,368.
    </li>
  </ol>
  <p>
    <strong>Agora compare dois modelos.</strong> Nos mesmos 5 folds, as diferenças A − B foram 0,02, 0,03, 0,01, 0,04 e 0,00.
  </p>
  <ol>
    <li><strong>Média:</strong> 0,10 / 5 = 0,02.</li>
    <li>
      <strong>Variância:</strong> as distâncias até a média são 0; 0,01; −0,01; 0,02; −0,02. Os quadrados somam 0,0010, e
      s² = 0,0010 / 4 = 0,00025.
    </li>
    <li>
      <strong>t comum:</strong> 0,02 / √(0,00025 / 5) = 0,02 / 0,00707 ≈ 2,83. Passa de 2,78, o valor crítico com 4 graus de
      liberdade.
    </li>
    <li>
      <strong>t corrigido:</strong> 0,02 / √(0,00025 × (1/5 + 1/4)) = 0,02 / √0,0001125 = 0,02 / 0,0106 ≈ 1,89. Não passa.
    </li>
  </ol>
  <p>A diferença de 2 pontos não está demonstrada. Fica o modelo mais simples.</p>

  <h2>Como usar no scikit-learn</h2>
  ${codigo(py`
    import numpy as np
    from sklearn.linear_model import LogisticRegression
    from sklearn.metrics import roc_auc_score
    from sklearn.model_selection import (
        GroupKFold, KFold, StratifiedGroupKFold, StratifiedKFold, TimeSeriesSplit,
        cross_val_score, cross_validate, train_test_split)
    from sklearn.pipeline import make_pipeline
    from sklearn.preprocessing import StandardScaler
    from sklearn.utils import resample

    # Holdout: guarde um teste final
    X_dev, X_teste, y_dev, y_teste = train_test_split(
        X, y, test_size=0.2, stratify=y, random_state=42)

    # K-Fold estratificado, com o preparo dentro do pipeline
    modelo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
    cv = StratifiedKFold(n_splits=5, shuffle=True, random_state=42)
    notas = cross_val_score(modelo, X_dev, y_dev, cv=cv, scoring='f1')
    print(f'F1: {notas.mean():.3f} ± {notas.std():.3f}')

    # Várias métricas, e também as notas no treino
    r = cross_validate(modelo, X_dev, y_dev, cv=cv,
                       scoring=['accuracy', 'recall'], return_train_score=True)
    print(r['test_recall'].mean(), r['train_recall'].mean())

    # Uma amostra bootstrap
    X_boot, y_boot = resample(X_dev, y_dev, replace=True, random_state=0)

    # Os índices de cada fold, para um laço seu
    for treino, teste in KFold(n_splits=5).split(X_dev):
        print(len(treino), len(teste))

    # Cada entidade de um lado só; grupos diz de quem é cada linha
    cross_val_score(modelo, X, y, groups=grupos, cv=GroupKFold(n_splits=5), scoring='roc_auc')
    cv_grupos = StratifiedGroupKFold(n_splits=5, shuffle=True, random_state=42)

    # O teste depois do treino, com 30 linhas de intervalo
    cv_tempo = TimeSeriesSplit(n_splits=5, gap=30)

    # t corrigido: notas_a e notas_b vêm dos mesmos folds
    d = notas_a - notas_b
    t = d.mean() / np.sqrt(d.var(ddof=1) * (1 / len(d) + n_teste / n_treino))

    # Intervalo de 95% da AUC no teste final; y_teste é um array do NumPy
    prob = modelo.fit(X_dev, y_dev).predict_proba(X_teste)[:, 1]
    sorteio = np.random.default_rng(0)
    aucs = []
    for _ in range(1000):
        i = sorteio.integers(0, len(y_teste), len(y_teste))
        if len(np.unique(y_teste[i])) == 2:  # com uma classe só, não há AUC
            aucs.append(roc_auc_score(y_teste[i], prob[i]))
    print(np.percentile(aucs, [2.5, 97.5]))
  `)}

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Viés e variância conforme o k:</strong> a seção 5.1.4 do <em>Introduction to Statistical Learning</em> e a 7.10.1 do
      <em>Elements of Statistical Learning</em>.
    </li>
    <li>
      <strong>Intervalos melhores para a validação cruzada:</strong> Bates, Hastie e Tibshirani (2023) usam uma validação aninhada
      para estimar a variância.
    </li>
    <li>
      <strong>Por que falta um estimador sem viés da variância:</strong> <em>No Unbiased Estimator of the Variance of K-Fold
      Cross-Validation</em>, de Bengio e Grandvalet (2004).
    </li>
    <li>
      <strong>Os estimadores .632 e .632+:</strong> corrigem o bootstrap quando ele estima o erro do modelo. Estão na seção 7.11 do
      <em>Elements of Statistical Learning</em> e no artigo de Efron e Tibshirani (1997).
    </li>
    <li>
      <strong>Dados espaciais:</strong> pontos vizinhos também vazam. Separe blocos do mapa, como em Roberts e outros (2017).
    </li>
    <li>
      <strong>Vazamento pela escolha do modelo:</strong> a nota da melhor configuração é otimista. A validação aninhada está em
      <a href="#/ml/ajuste-hiperparametros">Ajuste de hiperparâmetros</a>.
    </li>
    <li>
      <strong>A escolha entre muitas opções:</strong> o vencedor de muitas tentativas teve também sorte. É a maldição do vencedor,
      na lição <a href="#/ml/automl">AutoML</a>.
    </li>
  </ul>
`;
