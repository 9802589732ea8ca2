/*
 * Builds the theory page of the correlation lesson as one HTML template, running from the
 * definition of r to its pitfalls, a decision table, a solved example and a Python listing. Two
 * kinds of numbers meet in the prose: results of the guided project, read from medidas when the
 * module loads and formatted where they appear, and hand-worked examples written as literals.
 * Figures are inserted by calling their functions while the page is being built. The sentences
 * around the project numbers are fixed text, so they hold only while the measured values keep the
 * same pattern.
 */
import { formatar, n2, numero, porcento } from '../../../src/formato';
import { codigo, html, py } from '../../texto';
import { medidas } from '../projetos/correlacao';
import {
  figuraCorrelacoes,
  figuraExtremo,
  figuraFaixaRestrita,
  figuraNuvens,
  figuraQuadrantes,
} from './figuras';

const { r, desvioDaNota, comVinteECinco, naCurva, pontoExtremo, acaso, vif } = medidas;

/**
 * Shown to the reader as a listing through codigo, so the results in its comments are typed by
 * hand and must be updated with the data. Here 0.7746 is 6 ÷ √60, the page's solved example. The
 * target is dropped first so that only features are compared. With k=1 the mask removes the
 * diagonal, whose 1s would flag every column, and keeps each pair once; masked cells become NaN,
 * and NaN > 0.9 is false. For horas and faltas, |r| = 11 ÷ √132 ≈ 0.96, so the later column,
 * faltas, goes, although its |r| with nota, about 0.90, beats the 0.77 of horas.
 */
const CORRELACAO_EM_PYTHON = py`
  import numpy as np
  import pandas as pd

  df = pd.DataFrame({
      'horas': [1, 2, 3, 4, 5],
      'nota': [2, 4, 5, 4, 5],
      'faltas': [6, 4, 3, 3, 1],
  })

  print(df.corr())                   # Pearson, todas as colunas com todas
  print(df.corr(method='spearman'))  # o mesmo com Spearman
  print(np.corrcoef(df['horas'], df['nota'])[0, 1])  # 0.7746

  # Cada feature com o alvo, da relação mais forte à mais fraca
  com_a_nota = df.corr()['nota'].drop('nota')
  print(com_a_nota.sort_values(key=abs, ascending=False))

  # Das features que se repetem (|r| > 0,9), fica a que vem primeiro
  entre_features = df.drop(columns='nota').corr().abs()
  acima_da_diagonal = np.triu(np.ones(entre_features.shape, dtype=bool), k=1)
  pares = entre_features.where(acima_da_diagonal)
  redundantes = [coluna for coluna in pares if (pares[coluna] > 0.9).any()]
  print(redundantes)                 # ['faltas']
  X = df.drop(columns=['nota', *redundantes])
`;

/**
 * A function rather than a constant, so the figures and formatted numbers are produced on each
 * call. When medidas changes, recheck the claims in the fixed prose: that Spearman and Kendall
 * stay near zero after the extreme point, that no correlation survives Bonferroni, and that the
 * two experience columns are nearly multiples of each other. The count of 60 indicators is also
 * literal, and it yields the 3 expected by chance, 60 × 0.05. The hand examples are repeated in
 * the quiz: for the partial correlation, 0.5 − 0.8 × 0.6 = 0.02, and 0.02 ÷ √(0.36 × 0.64) = 0.02
 * ÷ 0.48 ≈ 0.04.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Quem estuda mais horas costuma tirar notas maiores. "Costuma" quanto? A <strong>correlação</strong> mede o quanto
    duas variáveis numéricas andam juntas. A mais usada é o <strong>r de Pearson</strong>, um número de −1 a 1:
  </p>
  <ul>
    <li>
      <strong>Perto de 1:</strong> as duas crescem juntas, quase numa reta. É o caso das horas de estudo e da nota.
    </li>
    <li>
      <strong>Perto de −1:</strong> uma cresce e a outra cai. Quanto mais velho um carro, menor o preço dele.
    </li>
    <li>
      <strong>Perto de 0:</strong> não há relação <em>linear</em>. Pode haver outra, como você vai ver.
    </li>
  </ul>
  <p>
    Em machine learning, é uma das primeiras contas com dados novos. Ela mostra que features andam com o alvo, quais
    repetem a mesma informação e onde pode haver vazamento.
  </p>

  <h2>Intuição</h2>
  <p>
    Para cada aluno, o r faz uma pergunta: você está do mesmo lado da média nas duas variáveis? Quem estudou mais que a
    média e tirou nota acima da média está. Os dois desvios são positivos, e o produto deles também. Quem ficou abaixo
    nas duas também está, e menos vezes menos dá mais. Quem ficou de lados opostos dá um produto negativo.
  </p>
  <p>
    Some os produtos e divida por n − 1: é a <strong>covariância</strong>. O sinal dela já diz a direção da relação. O
    tamanho, porém, muda se você trocar horas por minutos. Dividir pelos dois desvios padrão tira a unidade e prende o
    resultado entre −1 e 1. Na última linha, a mesma conta só com somas:
  </p>
  <div class="formula">
    cov = Σ(xᵢ − x̄)(yᵢ − ȳ) ÷ (n − 1)<br />r = cov ÷ (s<sub>x</sub> × s<sub>y</sub>)<br /><br />r = Σ(xᵢ − x̄)(yᵢ − ȳ)
    ÷<br />√[Σ(xᵢ − x̄)² × Σ(yᵢ − ȳ)²]
  </div>
  ${figuraNuvens()}
  <p>Três cuidados com esse número:</p>
  <ul>
    <li>
      <strong>Pearson só vê retas.</strong> Um U, ou uma subida que depois se achata, pode ter r baixo. O
      <strong>Spearman</strong>, que é o Pearson das posições, pega qualquer relação que só sobe ou só desce.
    </li>
    <li><strong>Outliers mandam no r.</strong> Um ponto extremo cria uma correlação, ou destrói uma.</li>
    <li>
      <strong>Correlação não é causa.</strong> As vendas de sorvete e os afogamentos sobem juntos porque os dois seguem
      o calor. Uma terceira variável por trás das duas se chama <strong>confundidor</strong>.
    </li>
  </ul>
  ${figuraExtremo()}

  <h2>Spearman e Kendall</h2>
  <p>
    Às vezes a relação só sobe, mas não numa reta. Troque então os valores pelas posições: o menor vira 1, o seguinte
    vira 2… Quatro pontos bastam para ver as duas contas. As posições de x são 1, 2, 3, 4 e as de y, 1, 3, 2, 4.
  </p>
  <ul>
    <li>
      <strong>Spearman (1904)</strong> é o Pearson das posições. Sem empates, ele se resume a ρ = 1 − 6Σd² ÷
      [n(n²&nbsp;−&nbsp;1)], em que d é a diferença entre as duas posições de um ponto. Aqui d = 0, −1, 1, 0, e Σd² = 2.
      Então ρ = 1 − 12 ÷ 60 = <strong>0,8</strong>.
    </li>
    <li>
      <strong>Kendall (1938)</strong> olha os pontos dois a dois: τ = (concordantes − discordantes) ÷ total de pares.
      Dos 6 pares, só o do segundo com o terceiro ponto está trocado. Então τ = (5 − 1) ÷ 6 = <strong>0,67</strong>.
    </li>
  </ul>
  <p>
    O τ tem uma leitura direta. Sorteie dois pontos: ele é a chance de estarem na mesma ordem em x e em y menos a chance
    de estarem trocados.
  </p>
  <p>
    No projeto guiado, uma curva exponencial com ruído deu Pearson ${numero(naCurva.pearson, 3)}, Spearman
    ${numero(naCurva.spearman, 3)} e Kendall ${numero(naCurva.kendall, 3)}: a curva só sobe, e o Spearman vê isso
    melhor. Depois, 30 pontos sem relação ganharam um ponto extremo. O Pearson pulou de ${n2(pontoExtremo.sem)}
    para ${numero(pontoExtremo.com, 3)}. O Spearman e o Kendall ficaram perto de zero.
  </p>

  <h2>Quanto o r balança</h2>
  <p>
    Com poucos dados, o r é uma estimativa cheia de ruído. No projeto, uma empresa testa candidatos a técnico, e a
    correlação entre a nota e o desempenho no primeiro ano é ${n2(r.todos)}. Sorteando 25 candidatos de cada vez,
    95% dos r ficaram entre ${n2(comVinteECinco[0])} e ${n2(comVinteECinco[1])}. Com uma amostra só, você
    poderia achar qualquer um deles.
  </p>
  <p>
    Por isso um r pede um intervalo. O r não varia como uma normal, porque esbarra no 1. A <strong>transformação de
    Fisher (1915)</strong> estica as pontas da escala, e ali a normal serve. O resultado se chama z, mas não é o
    z-score. Com ep, o erro padrão dele:
  </p>
  <div class="formula">
    z = atanh(r)<br />ep = 1 ÷ √(n − 3)<br />intervalo = tanh(z ± 1,96 × ep)
  </div>
  <p>
    <strong>Na mão:</strong> com r = 0,5 e n = 28, z = 0,549 e ep = 1 ÷ √25 = 0,2. O z vai de 0,157 a 0,941. De volta
    pela tanh, o intervalo de 95% para r vai de <strong>0,16 a 0,74</strong>. Com 28 pontos, um r de 0,5 combina com uma
    relação fraca e também com uma forte. No seu computador, <code>scipy.stats.pearsonr(x,
    y).confidence_interval()</code> faz a conta.
  </p>

  <h2>Faixa restrita: quando a seleção esconde a relação</h2>
  <p>
    A empresa do projeto só contrata quem tira 65 ou mais no teste. Um ano depois, compara a nota com o desempenho. Só
    que ela conhece o desempenho de quem contratou, e de mais ninguém.
  </p>
  ${figuraFaixaRestrita()}
  <p>
    No projeto, o desvio padrão da nota cai de ${formatar(desvioDaNota.todos, 1)}, entre todos, para
    ${formatar(desvioDaNota.contratados, 1)}, entre os contratados. O r cai junto, de ${n2(r.todos)} para
    ${n2(r.contratados)}. Concluir que o teste quase não prevê o desempenho seria um erro: a seleção tirou dos
    dados justamente a variação que mostra a relação.
  </p>
  <p>
    O mesmo acontece com um modelo de crédito avaliado só nos clientes aprovados, ou com um critério de manutenção
    avaliado só nas máquinas que passaram na inspeção. Antes de dizer que algo não se correlaciona, pergunte
    <strong>quem entrou na amostra, e por quê</strong>.
  </p>

  <h2>Correlação de médias não é correlação de pessoas</h2>
  <p>
    A empresa tem 30 unidades. Entre a nota média e o desempenho médio de cada uma, a correlação é
    <strong>${n2(r.unidades)}</strong>. Entre pessoas, é ${n2(r.todos)}. As médias apagam as diferenças
    dentro de cada unidade. Sobra só o que distingue uma unidade da outra, que aqui é a qualidade dela.
  </p>
  <p>
    Em 1950, William Robinson mostrou que até o sinal pode virar. No censo americano de 1930, os estados com mais imigrantes
    tinham menos analfabetos. Entre as pessoas era o contrário: havia um pouco mais analfabetos entre os imigrantes.
    Eles só moravam mais nos estados em que quase todos sabiam ler. Concluir sobre pessoas a partir de grupos é a
    <strong>falácia ecológica</strong>.
  </p>

  <h2>O confundidor e a correlação parcial</h2>
  <p>
    No projeto, as horas de treinamento e o desempenho têm correlação ${numero(r.treinamento, 3)}. Vale comprar mais
    cursos? Antes, repare que os mais experientes treinaram mais e também trabalham melhor. A <strong>correlação
    parcial</strong> mede a relação entre x e y depois de tirar de cada um o que uma terceira variável z explica:
  </p>
  <div class="formula">
    r<sub>xy·z</sub> = (r<sub>xy</sub> − r<sub>xz</sub> × r<sub>yz</sub>) ÷<br />√[(1 − r<sub>xz</sub>²) × (1 −
    r<sub>yz</sub>²)]
  </div>
  <p>
    <strong>Na mão:</strong> com r<sub>xy</sub> = 0,5, r<sub>xz</sub> = 0,8 e r<sub>yz</sub> = 0,6, a conta é (0,5 −
    0,48) ÷ √(0,36 × 0,64) = 0,02 ÷ 0,48 = <strong>0,04</strong>. Quase toda a correlação vinha de z.
  </p>
  <p>
    No projeto, com a experiência fixa, a correlação do treinamento com o desempenho é ${numero(r.semExperiencia, 3)}.
    E está certo: na simulação, o treinamento não tem efeito nenhum. Há outro jeito de chegar ao mesmo número. Faça uma
    regressão de x em z e outra de y em z, e correlacione os resíduos das duas.
  </p>
  <p>
    A parcial só desconta os confundidores que foram medidos e postos na conta. Ela não prova causa. Para isso, o
    caminho é um experimento, com os cuidados da lição de <a href="#/estatistica/testes-hipotese-ab">Testes de hipótese
    e testes A/B</a>. Quando não dá para sortear, resta a <a href="#/estatistica/inferencia-causal/teoria">inferência causal</a>.
  </p>
  ${figuraCorrelacoes()}

  <h2>Muitas correlações, alguns acasos</h2>
  <p>
    Um analista cruza 60 indicadores com o desempenho de 40 técnicos. No projeto, todos os indicadores são puro ruído.
    Mesmo assim, ${acaso.significativos} deram correlações "significativas" a 5%, e o maior |r| chegou a
    ${n2(acaso.maiorR)}. Não é azar. "A 5%" quer dizer que o acaso produz uma dessas a cada 20 tentativas, e em 60
    são 3, em média. A <strong>correção de Bonferroni</strong> cobra pelas tentativas: multiplica por 60 cada
    <a href="#/estatistica/testes-hipotese-ab/teoria">p-valor</a>, a chance de o acaso dar um |r| tão grande, antes de
    compará-lo com 0,05. Com ela, não sobrou nenhuma.
  </p>
  <p>
    Toda matriz de correlação grande tem células que chamam a atenção. Confirme as interessantes em dados novos antes de
    acreditar nelas.
  </p>

  <h2>Features que repetem a mesma informação</h2>
  <p>
    Para um modelo, a correlação entre as features importa tanto quanto a delas com o alvo. O <strong>VIF</strong>
    (fator de inflação da variância) de uma coluna é 1 ÷ (1 − R²), com o R² da regressão dessa coluna em todas as
    outras. Ele diz quantas vezes a variância do coeficiente dela cresce por causa da repetição.
  </p>
  <p>
    No projeto, a experiência em anos tem VIF ${vif.anos}, e a experiência em meses, ${vif.meses}: uma é quase
    exatamente a outra vezes 12. A soma nota + 2 × experiência tem ${vif.soma}, e o treinamento, só ${vif.treinamento}.
    Acima de 10 é o sinal clássico de redundância.
  </p>
  <p>
    A redundância não estraga a previsão. Ela deixa instáveis os coeficientes da
    <a href="#/ml/regressao-linear">regressão linear</a> e reparte entre as colunas repetidas a importância que seria de
    uma só, o que confunde a <a href="#/ml/explicabilidade">explicação do modelo</a>.
  </p>

  <h2>Quanto um r explica</h2>
  <p>
    O r² é a fração da variação de y que uma reta em x explica. Um r de ${n2(r.todos)} explica
    ${porcento(r.todos ** 2)} da variação do desempenho. Um r de 0,3 explica só 9%.
  </p>
  <p>
    Isso não faz de 0,3 um número inútil. Com dados mais ou menos normais, quem escolhe os 10% de maior nota num teste
    com r = 0,3 fica com pessoas que rendem, em média, meio desvio padrão acima dos candidatos em geral. Com muitos
    candidatos por vaga, é um ganho grande para um teste barato. O tamanho de r que importa depende da decisão.
  </p>

  <h2>Qual correlação usar, por perguntas</h2>
  <p>As duas primeiras perguntas escolhem o coeficiente. As outras dizem como ler o número que ele der.</p>
  <table>
    <tr>
      <th>Pergunte</th>
      <th>Se sim</th>
      <th>Se não</th>
    </tr>
    <tr>
      <td>1. O gráfico mostra uma curva que só sobe ou só desce?</td>
      <td>Spearman ou Kendall.</td>
      <td>Vá para a 2.</td>
    </tr>
    <tr>
      <td>2. Pontos extremos dominam o gráfico?</td>
      <td>Spearman, ou investigue antes os pontos.</td>
      <td>Pearson.</td>
    </tr>
    <tr>
      <td>3. A amostra foi selecionada por uma das variáveis?</td>
      <td>Se a seleção estreitou a faixa dela, o r sai menor que o verdadeiro.</td>
      <td>Vá para a 4.</td>
    </tr>
    <tr>
      <td>4. Os dados são médias de grupos?</td>
      <td>A conclusão vale para os grupos, e não para as pessoas.</td>
      <td>Vá para a 5.</td>
    </tr>
    <tr>
      <td>5. Uma terceira variável pode mexer com as duas?</td>
      <td>Correlação parcial, e cuidado com a palavra "causa".</td>
      <td>Relate o r com o intervalo de Fisher.</td>
    </tr>
  </table>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Exploração:</strong> <code>df.corr(numeric_only=True)</code> e um mapa de calor mostram de uma vez todas as colunas
      numéricas.
    </li>
    <li>
      <strong>Features repetidas:</strong> duas features com |r| acima de 0,9 contam a mesma história, como a área em
      metros e em pés quadrados, ou o preço com e sem imposto. Nos modelos lineares, isso se chama
      <strong>multicolinearidade</strong>. Tirar uma das duas quase nunca faz falta.
    </li>
    <li>
      <strong>Primeiro filtro de features:</strong> as que quase não se correlacionam com o alvo são candidatas a sair.
      Com cuidado: a relação pode ser curva, ou só aparecer junto com outra feature, e uma árvore ainda a usaria.
    </li>
    <li>
      <strong>Alerta de vazamento:</strong> uma feature com r = 0,99 com o alvo é boa demais para ser verdade. Muitas
      vezes ela foi calculada a partir dele ou só existe depois do fato, como "dias desde o cancelamento" para prever
      cancelamento.
    </li>
    <li>
      <strong>Avaliação de uma regressão:</strong> com uma feature só, o R² da reta de mínimos quadrados é exatamente
      r².
    </li>
  </ul>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós</h3>
      <ul>
        <li>É um número fácil de ler e sem unidade.</li>
        <li>Sai para todas as colunas numéricas de uma vez.</li>
        <li>Acha features redundantes e suspeitas de vazamento.</li>
        <li>Com o Spearman, cobre relações que só sobem ou só descem.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras</h3>
      <ul>
        <li>Pearson só mede relações lineares.</li>
        <li>Um outlier basta para mudar o r.</li>
        <li>Não diz nada sobre causa.</li>
        <li>Compara duas variáveis por vez e perde o que só aparece com três ou mais.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Cinco alunos estudaram x = 1, 2, 3, 4 e 5 horas e tiraram y = 2, 4, 5, 4 e 5. Vamos usar a forma do r que só tem
    somas:
  </p>
  <div class="formula">r = Σ(x − x̄)(y − ȳ) ÷<br />√[Σ(x − x̄)² × Σ(y − ȳ)²]</div>
  <ol>
    <li><strong>Médias:</strong> x̄ = 15 ÷ 5 = 3 e ȳ = 20 ÷ 5 = 4.</li>
    <li><strong>Desvios:</strong> −2, −1, 0, 1, 2 nas horas e −2, 0, 1, 0, 1 nas notas.</li>
    <li>
      <strong>Produtos:</strong> 4, 0, 0, 0 e 2. A soma é 6, e a covariância amostral, 6 ÷ 4 = 1,5.
    </li>
    <li><strong>Quadrados:</strong> Σ(x − x̄)² = 10 e Σ(y − ȳ)² = 6.</li>
    <li>
      <strong>Correlação:</strong> r = 6 ÷ √60 = 6 ÷ 7,746 ≈ <strong>0,77</strong>, forte e positiva. E r² ≈ 0,60: uma
      reta nas horas explicaria 60% da variação das notas.
    </li>
  </ol>
  ${figuraQuadrantes()}
  <p>
    <strong>O caso do U:</strong> com x = −2, −1, 0, 1, 2 e y = x² = 4, 1, 0, 1, 4, as médias são 0 e 2. Os produtos são
    −4, 1, 0, −1 e 4, e somam 0. Então r = 0, e no entanto quem sabe x sabe y.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    A correlação vem do pandas e do numpy. O scikit-learn entra depois, quando você usa o que ela mostrou. Este código
    tira as features redundantes antes de um modelo:
  </p>
  ${codigo(CORRELACAO_EM_PYTHON)}
  <p class="destaque">
    Calcule as correlações só com os dados de treino. Escolher features olhando o teste também é vazamento, só que mais
    discreto.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Os artigos originais:</strong> Spearman (1904), Fisher (1915), Kendall (1938) e Robinson (1950), o da
      falácia ecológica. Os quatro estão nas referências.
    </li>
    <li>
      <strong>Correlação e regressão:</strong> o capítulo 8 do <em>OpenIntro Statistics</em>, também nas referências.
      Depois, <em>Regression and Other Stories</em>, de Gelman, Hill e Vehtari, para a regressão à média e o controle de
      variáveis.
    </li>
    <li>
      <strong>Seleção e confundimento:</strong> os capítulos 7 e 8 de <em>Causal Inference: What If</em>, de Hernán e
      Robins, livro gratuito.
    </li>
  </ul>
`;
