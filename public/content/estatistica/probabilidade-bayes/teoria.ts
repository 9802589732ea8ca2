/*
 * Builds the theory page of the lesson as one HTML string, going from counts in a table to
 * conditional probability, Bayes' theorem, five distributions, the Beta-Binomial and a worked
 * medical test. Two kinds of numbers meet in the text: examples worked by hand, typed in as
 * literals, and project results read from medidas and formatted at the point of use. The
 * destructured results and the Python sample are set up when the module loads, while the page
 * itself, with its table, code block and figures, is put together each time teoria is called.
 * Sentences next to an inserted result often draw a conclusion from it, so a change in medidas
 * calls for rereading the prose as well.
 */
import { formatar, porcento } from '../../../src/formato';
import { codigo, html, py, tabela } from '../../texto';
import { medidas } from '../projetos/probabilidade-bayes';
import { figuraArvore, figuraEncolhimento, figuraPositivos } from './figuras';

/**
 * Rates here are fractions, not percentages: porcento receives priori.a ÷ (priori.a + priori.b),
 * which lies between 0 and 1, and ganhoDeB is multiplied by 100 before formatar. The prose relies
 * on relations between the values. Both taxaFixa rates must stay under 5%, taxaVariavel.observado
 * above taxaVariavel.previsto, and campeaoBruto.mes2 below campeaoBruto.taxa. The two espera
 * fractions should land near 0,497, which is e to the power −0,07 × 10. The fitted priori is
 * separate from the Beta(2, 48) of the hand example, so changing one does not update the other.
 * erroAMenos, chanceDeB and ganhoDeB are read straight from medidas.
 */
const { aceitacao, taxaFixa, taxaVariavel, espera, priori, campeaoBruto, campeaoEncolhido, cobertura } =
  medidas;

/**
 * Sample shown to the reader as text; the results in its comments are typed by hand, so editing a
 * list means working them out again. Precision: previsto has four 1s and two match real, 2 ÷ 4 =
 * 0,5; recall: two of the three real 1s are found, 2 ÷ 3. predict_proba orders its columns by
 * sorted class, hence ok before spam. alpha=1.0 adds one to each word count, so "amanha", absent
 * from spam, does not zero the product. With 12 vocabulary words, spam scores 2/20 × 3/20 × 1/20
 * and ok 1/17 × 1/17 × 2/17; with equal priors, P(spam) ≈ 0,65.
 */
const PROBABILIDADES_EM_PYTHON = py`
  import pandas as pd
  from sklearn.feature_extraction.text import CountVectorizer
  from sklearn.metrics import precision_score, recall_score
  from sklearn.naive_bayes import MultinomialNB
  from sklearn.pipeline import make_pipeline

  # 1. P(comprou | cupom): a média de uma coluna de 0 e 1, grupo a grupo
  df = pd.DataFrame({'cupom':   [1, 1, 1, 1, 0, 0, 0, 0],
                     'comprou': [1, 1, 0, 0, 1, 0, 0, 0]})
  print(df.groupby('cupom')['comprou'].mean())  # sem cupom 0.25, com cupom 0.50
  print(pd.crosstab(df['cupom'], df['comprou'], normalize='index'))  # cada linha soma 1

  # 2. Precisão e recall: as duas condicionais de um classificador
  real     = [1, 0, 0, 1, 0, 1, 0, 0]
  previsto = [1, 1, 0, 1, 0, 0, 0, 1]
  print(precision_score(real, previsto))  # P(real 1 | previsto 1) = 0.5
  print(recall_score(real, previsto))     # P(previsto 1 | real 1) = 0.666…

  # 3. Naive Bayes para textos
  textos = ['ganhe um premio gratis', 'oferta gratis clique aqui',
            'reuniao amanha cedo', 'segue o relatorio']
  classes = ['spam', 'spam', 'ok', 'ok']
  filtro = make_pipeline(CountVectorizer(), MultinomialNB(alpha=1.0)).fit(textos, classes)
  print(filtro.predict_proba(['premio gratis amanha']))  # [P(ok), P(spam)]
`;

/**
 * The acceptance table maps aceitacao twice, once for each half of its pairs, so both rows keep
 * the same column order. Those arrays go into html without a join; a plain template literal would
 * put commas between the cells. The paragraph below reads the last column as 8% defective passing
 * almost a quarter of the time, so that pair must stay last. Other inputs are typed here and must
 * agree with what medidas was computed from: 60 ads, 2.000 clicks, 5.000 waits, 12 in 300 against
 * 9 in 150. The medical example feeds its posterior, 99 ÷ 594 ≈ 0,167, into the second test as the
 * new prior: 0,165 ÷ (0,165 + 0,042) ≈ 80%.
 */
export const teoria = () => html`
  <h2>O que é</h2>
  <p>
    Uma probabilidade é um número entre 0 e 1. Na prática, ela quase sempre sai de uma contagem: se 180 de 1.000 clientes
    compraram, a chance de um cliente comprar é 180 ÷ 1.000 = 0,18.
  </p>
  <p>
    Em machine learning, ela aparece o tempo todo. O <code>predict_proba</code> devolve probabilidades. A precisão e o
    recall são probabilidades. A proporção entre as classes muda o valor de um alerta. E o Naive Bayes é um modelo feito só
    disso. Quatro ideias dão conta de tudo:
  </p>
  <ul>
    <li><strong>Probabilidade de um evento A:</strong> casos com A ÷ total de casos.</li>
    <li>
      <strong>Probabilidade condicional P(A | B):</strong> a de A quando já se sabe que B aconteceu. Olhe só os casos com B
      e conte quantos têm A. Lê-se "A dado B".
    </li>
    <li><strong>Independência:</strong> saber de B não muda nada. P(A | B) = P(A).</li>
    <li>
      <strong>Teorema de Bayes:</strong> a conta que transforma P(B | A) em P(A | B). Você sabe quanto um exame acerta nos
      doentes e quer saber se quem deu positivo está doente.
    </li>
  </ul>

  <h2>Intuição</h2>
  <p>Uma loja mandou um cupom a parte dos seus 1.000 clientes. No fim do mês, contou quem comprou:</p>
  ${tabela(
    ['', 'Comprou', 'Não comprou', 'Total'],
    [
      ['Recebeu cupom', '120', '280', '400'],
      ['Sem cupom', '60', '540', '600'],
      ['Total', '180', '820', '1.000'],
    ],
  )}
  <p>A barra de P(A | B) manda trocar o total: em vez de todos os clientes, só uma linha da tabela.</p>
  <div class="formula">P(A | B) = P(A e B) ÷ P(B)<br />= casos com A e B ÷ casos com B</div>
  <ul>
    <li>P(comprou) = 180 ÷ 1.000 = <strong>0,18</strong>;</li>
    <li>P(comprou | cupom) = 120 ÷ 400 = <strong>0,30</strong>, só na linha do cupom;</li>
    <li>P(comprou | sem cupom) = 60 ÷ 600 = <strong>0,10</strong>.</li>
  </ul>
  <p>
    Como 0,30 é diferente de 0,18, cupom e compra <strong>não são independentes</strong>. Isso ainda não prova que o cupom
    vendeu. Se a loja o mandou aos melhores clientes, eles comprariam mais de qualquer jeito. Para medir o efeito, o mais
    seguro é sortear quem recebe.
  </p>
  <p>
    E se a pergunta for ao contrário? De quem comprou, quantos tinham cupom? São 120 de 180, ou 0,67. As duas condicionais
    têm o mesmo numerador, e daí sai o Teorema de Bayes:
  </p>
  <div class="formula">
    P(A e B) = P(A | B) × P(B)<br />
    = P(B | A) × P(A)<br /><br />
    P(A | B) = P(B | A) × P(A) ÷ P(B)<br /><br />
    P(B) = P(B | A) × P(A)<br />
    + P(B | não A) × P(não A)
  </div>
  <p>
    A última conta é a <strong>lei da probabilidade total</strong>: B acontece com A ou sem A, e basta somar. P(A) é a
    <strong>priori</strong>, o que se sabia antes de ver B. P(A | B) é a <strong>posteriori</strong>, o que se sabe depois.
  </p>
  <p>
    Quem decora a fórmula troca os termos. O jeito mais seguro é imaginar 10.000 pessoas e contar, como na árvore do exemplo
    resolvido, mais abaixo.
  </p>

  <h2>As distribuições do dia a dia</h2>
  <p>
    Uma distribuição diz que valores podem sair e com que chance. Cinco delas resolvem boa parte dos problemas de uma
    empresa:
  </p>
  <table>
    <tr>
      <th>Distribuição</th>
      <th>O que conta ou mede</th>
      <th>Média</th>
      <th>Variância</th>
      <th>Exemplo</th>
    </tr>
    <tr>
      <td>Bernoulli(p)</td>
      <td>um sim ou não</td>
      <td>p</td>
      <td>p(1 − p)</td>
      <td>esta peça tem defeito?</td>
    </tr>
    <tr>
      <td>Binomial(n, p)</td>
      <td>sucessos em n tentativas independentes</td>
      <td>np</td>
      <td>np(1 − p)</td>
      <td>peças com defeito entre 50 testadas</td>
    </tr>
    <tr>
      <td>Poisson(λ)</td>
      <td>eventos num intervalo</td>
      <td>λ</td>
      <td>λ</td>
      <td>chamados por hora, falhas por mês</td>
    </tr>
    <tr>
      <td>Exponencial(λ)</td>
      <td>tempo até o próximo evento</td>
      <td>1 ÷ λ</td>
      <td>1 ÷ λ²</td>
      <td>minutos entre dois chamados</td>
    </tr>
    <tr>
      <td>Beta(a, b)</td>
      <td>uma proporção que se quer estimar</td>
      <td>a ÷ (a + b)</td>
      <td>ab ÷ [(a + b)²(a + b + 1)]</td>
      <td>a taxa de conversão de um anúncio</td>
    </tr>
  </table>
  <p>As próximas seções usam uma de cada vez, com os números do projeto guiado deste tópico.</p>

  <h2>Binomial: a inspeção por amostragem</h2>
  <p>
    Uma fábrica recebe lotes de milhares de peças e tolera até 2% com defeito. Testar todas sai caro. De cada lote, ela testa
    50 ao acaso e aceita se no máximo 2 falharem. O número de falhas segue a binomial:
  </p>
  <div class="formula">P(X = k) = C(n, k) p<sup>k</sup> (1 − p)<sup>n − k</sup></div>
  <p>
    C(n, k) é o número de jeitos de escolher quais k das n peças falham. <strong>Na mão</strong>, com 2% de defeito no lote:
  </p>
  <ul>
    <li>nenhuma falha: 0,98<sup>50</sup> = 0,364;</li>
    <li>uma: 50 × 0,02 × 0,98<sup>49</sup> = 0,372;</li>
    <li>duas: 1.225 × 0,02² × 0,98<sup>48</sup> = 0,186.</li>
  </ul>
  <p>
    Somando, o lote é aceito em <strong>92,2%</strong> das vezes. A mesma conta para outros lotes dá a curva do plano de
    inspeção:
  </p>
  <table>
    <tr>
      <th>Peças ruins</th>
      ${aceitacao.map(([defeito]) => `<td>${porcento(defeito)}</td>`)}
    </tr>
    <tr>
      <th>Lote passa</th>
      ${aceitacao.map(([, aceito]) => `<td>${porcento(aceito, 1)}</td>`)}
    </tr>
  </table>
  <p>
    Olhe a última coluna. Um lote com 8% de defeito, quatro vezes o tolerado, ainda passa em quase um quarto das vezes. "No
    máximo 2 em 50" parece rigoroso, e não é. Antes de adotar um plano, calcule a curva inteira.
  </p>

  <h2>Poisson: contar eventos</h2>
  <p>
    Quantos chamados chegam numa hora? Há milhares de clientes, e cada um tem uma chance minúscula de ligar agora. É uma
    binomial com n enorme e p minúsculo, e só o produto λ = np importa. No limite, ela vira a Poisson:
  </p>
  <div class="formula">P(X = k) = λ<sup>k</sup> e<sup>−λ</sup> ÷ k!</div>
  <p>
    <strong>Na mão:</strong> com 4,2 chamados por hora em média, uma hora sem nenhum tem probabilidade e<sup>−4,2</sup> =
    <strong>0,015</strong>.
  </p>
  <p>
    No projeto, cada atendente resolve um chamado por hora. A Poisson prevê mais de 8 chamados em
    ${porcento(taxaFixa.previsto, 1)} das horas, e nas 2.000 horas simuladas isso aconteceu em
    ${porcento(taxaFixa.observado, 1)}. Com 8 atendentes, a equipe fica pequena em menos de 5% das horas.
  </p>
  <p>
    <strong>A armadilha é a superdispersão.</strong> Na Poisson, a variância é igual à média. Na vida real, a taxa muda: a
    segunda de manhã não é como a quinta à noite, e as contagens se espalham mais. O projeto repete a simulação com a mesma
    média de 4,2 e uma taxa que varia. A variância vai a ${formatar(taxaVariavel.razao, 1)} vezes a média, e a equipe de 8
    fica pequena em <strong>${porcento(taxaVariavel.observado)}</strong> das horas, contra os
    ${porcento(taxaVariavel.previsto, 1)} que prometia a Poisson ajustada a essas horas.
  </p>
  <p>
    Por isso, compare a variância com a média antes de usar a Poisson. Se ela for muito maior, use a
    <strong>binomial negativa</strong>, que é uma Poisson de taxa variável, ou dimensione a equipe pelas horas que
    aconteceram de verdade.
  </p>

  <h2>Exponencial: quanto esperar</h2>
  <p>
    Os mesmos chamados, vistos de outro jeito: quanto tempo passa entre um e o próximo? Se as chegadas seguem uma Poisson de
    taxa λ, a espera T segue a exponencial:
  </p>
  <div class="formula">P(T &gt; t) = e<sup>−λt</sup></div>
  <p>
    Ela tem uma propriedade estranha: <strong>não tem memória</strong>. O telefone está mudo há 10 minutos, e nem por isso
    um chamado está para chegar. A chance de esperar mais 10 é a mesma de quem começou a esperar agora:
  </p>
  <div class="formula">P(T &gt; s + t | T &gt; s) = P(T &gt; t)</div>
  <p>
    Nenhuma outra distribuição contínua é assim. No projeto, λ = 0,07 por minuto, os mesmos 4,2 por hora. Das 5.000 esperas
    simuladas, uma fração de ${formatar(espera.mais10, 3)} passou de 10 minutos. Entre essas, a fração que passou de 20 foi
    ${formatar(espera.mais10DepoisDe10, 3)}. A teoria dá e<sup>−0,7</sup> = 0,497 para as duas.
  </p>
  <p>
    Um reparo que já dura horas tem memória: provavelmente é um caso difícil. Uma peça que se desgasta também tem, porque a
    velha quebra mais que a nova. Para esses tempos a exponencial não serve. Uma opção é a Weibull, que você vai encontrar em
    <a href="#/estatistica/analise-sobrevivencia">Análise de sobrevivência</a>.
  </p>

  <h2>Bayes com distribuições: a Beta-Binomial</h2>
  <p>
    Um anúncio novo teve 3 vendas em 20 cliques. A taxa dele é mesmo 15%? Os outros anúncios da loja ficam perto de 4%, e 20
    cliques são poucos. É um problema de Bayes, só que a incógnita agora é um número, a taxa p.
  </p>
  <p>
    A priori vira uma curva sobre todas as taxas possíveis, uma Beta(a, b). Multiplique-a pela chance de ver k sucessos em n
    tentativas:
  </p>
  <div class="formula">
    posteriori ∝ p<sup>k</sup> (1 − p)<sup>n − k</sup><br />
    × p<sup>a − 1</sup> (1 − p)<sup>b − 1</sup>
  </div>
  <p>
    O símbolo ∝ quer dizer "proporcional a". Junte os expoentes: o resultado é outra Beta. Atualizar a priori é só somar.
  </p>
  <div class="formula">
    priori Beta(a, b)<br />
    + k sucessos em n tentativas<br />
    → posteriori Beta(a + k, b + n − k)<br /><br />
    média = (a + k) ÷ (a + b + n)<br />
    = w × (k ÷ n)<br />
    + (1 − w) × a ÷ (a + b)<br />
    com w = n ÷ (n + a + b)
  </div>
  <p>
    Essa média fica entre a taxa observada e a média da priori. Quem decide a distância é o peso w. Por isso, leia
    a + b como o número de tentativas que a priori vale.
  </p>
  <p>
    <strong>Na mão:</strong> com a priori Beta(2, 48), de média 4%, os 3 em 20 dão (2 + 3) ÷ (50 + 20) =
    <strong>7,1%</strong>, e não 15%. Se fossem 30 em 200, a mesma taxa bruta daria 32 ÷ 250 = <strong>12,8%</strong>. Com
    mais dados, a priori puxa menos. Esse puxão para o meio se chama <strong>encolhimento</strong>.
  </p>
  <p>
    <strong>De onde vem a priori?</strong> De casos parecidos, se houver muitos. O projeto tem 60 anúncios. As taxas brutas
    deles têm uma média e uma variância, e há uma Beta com as mesmas duas: Beta(${formatar(priori.a)};
    ${formatar(priori.b)}), de média ${porcento(priori.a / (priori.a + priori.b), 1)}. Isso é <strong>Bayes
    empírico</strong>. (Parte daquela variância é só sorte, e a priori sai mais larga que o ideal. Ainda assim, ajuda.)
  </p>
  <p>
    O target encoding suavizado, de <a href="#/ml/feature-engineering">Feature engineering</a>, usa a mesma
    ideia. Ela ficou famosa em 1975, com um artigo de Bradley Efron e Carl Morris que previu o aproveitamento de rebatedores
    de beisebol a partir de poucas jogadas.
  </p>
  ${figuraEncolhimento()}
  <p>
    O mês seguinte, com 2.000 cliques por anúncio, mostra quem acertou. As taxas encolhidas erraram
    <strong>${porcento(medidas.erroAMenos)} menos</strong> que as brutas, em média. A diferença aparece mais na hora de
    escolher um campeão:
  </p>
  <ul>
    <li>
      o da taxa bruta tinha ${campeaoBruto.cliques} cliques e ${porcento(campeaoBruto.taxa, 1)}. No mês 2, caiu para
      ${porcento(campeaoBruto.mes2, 1)}: era sorte;
    </li>
    <li>
      o da taxa encolhida tinha ${campeaoEncolhido.cliques} cliques e ${porcento(campeaoEncolhido.taxa, 1)}. No mês 2, fez
      ${porcento(campeaoEncolhido.mes2, 1)}.
    </li>
  </ul>

  <h2>Credibilidade e confiança</h2>
  <p>
    A posteriori dá também um intervalo. O <strong>intervalo de credibilidade</strong> de 95% vai do quantil 2,5% ao 97,5%
    dela, e se lê como todo mundo gostaria: dados os cliques e a priori, a taxa está ali com 95% de probabilidade.
  </p>
  <p>
    O <strong>intervalo de confiança</strong> clássico, assunto da
    <a href="#/estatistica/amostragem-intervalos/teoria">próxima lição</a>, promete outra coisa:
    se você repetisse a coleta muitas vezes, 95% dos
    intervalos conteriam a taxa verdadeira. Sobre este intervalo, que você tem na mão, ele não dá probabilidade nenhuma.
  </p>
  <p>
    No projeto a taxa verdadeira é conhecida, e dá para conferir. O intervalo de credibilidade a contém em
    <strong>${porcento(cobertura.credibilidade)}</strong> dos anúncios. O de Wald, taxa ± 1,96 erro padrão, em
    <strong>${porcento(cobertura.wald)}</strong>. Com poucos cliques, ele falha: num anúncio sem nenhuma venda, vai de 0% a
    0%.
  </p>
  <p>
    A posteriori também responde direto às perguntas de decisão. O anúncio A teve 12 vendas em 300 cliques, e o B, 9 em 150.
    Sorteie 20.000 taxas da posteriori de cada um e compare: a do B é maior em
    <strong>${porcento(medidas.chanceDeB)}</strong> dos sorteios, com um ganho médio de
    ${formatar(100 * medidas.ganhoDeB, 1)} ponto percentual. "B tem ${porcento(medidas.chanceDeB)} de chance de ser melhor" é
    uma frase que um p-valor não diz. A versão completa, com a hora de parar o teste, está em
    <a href="#/estatistica/bayesiana-pratica">Estatística bayesiana na prática</a>.
  </p>

  <h2>Quando usar</h2>
  <ul>
    <li>
      <strong>Para ler precisão e recall.</strong> As duas são condicionais, e Bayes leva de uma à outra:
      <ul>
        <li>recall = P(previsto positivo | é positivo) = VP ÷ (VP + FN). É a sensibilidade de um exame;</li>
        <li>precisão = P(é positivo | previsto positivo) = VP ÷ (VP + FP).</li>
      </ul>
      Com classes desbalanceadas, a precisão cai mesmo com recall e especificidade altos, como no exame de uma doença rara.
    </li>
    <li>
      <strong>Para ler o <code>predict_proba</code>.</strong> Ele devolve P(classe | features), mas só é uma probabilidade de
      verdade se o modelo está calibrado: de cada 100 casos com 0,8, uns 80 têm que ser positivos. O
      <code>CalibratedClassifierCV</code> corrige os que não estão.
    </li>
    <li>
      <strong>Quando a proporção das classes muda.</strong> Um modelo treinado com metade de fraudes e usado onde elas são 1%
      dá probabilidades altas demais. A prevalência entra na conta de Bayes, e a do treino era outra.
    </li>
    <li>
      <strong>Para classificar textos com pouco trabalho.</strong> O Naive Bayes supõe que, dentro de cada classe, as
      features são independentes. É simples, rápido e um bom primeiro modelo para spam ou para separar chamados por assunto:
    </li>
  </ul>
  <div class="formula">
    P(classe | palavras) ∝ P(classe)<br />
    × P(palavra₁ | classe)<br />
    × P(palavra₂ | classe) × …
  </div>

  <h2>Prós e contras</h2>
  <div class="pros-contras">
    <div>
      <h3>👍 Prós (de pensar em probabilidades)</h3>
      <ul>
        <li>Explica por que a precisão desaba quando a classe é rara.</li>
        <li>Bayes junta o que já se sabia com o que os dados mostram agora.</li>
        <li>Contar numa população imaginária deixa a conta à prova de erros.</li>
        <li>O Naive Bayes custa quase nada e vai bem com textos.</li>
      </ul>
    </div>
    <div>
      <h3>👎 Contras e armadilhas</h3>
      <ul>
        <li>É fácil, e comum, trocar P(A | B) por P(B | A).</li>
        <li>Dois eventos dependentes nos dados não são causa e efeito.</li>
        <li>A independência que o Naive Bayes supõe quase nunca é verdade.</li>
        <li>Uma probabilidade prevista sem calibração engana quem decide por ela.</li>
      </ul>
    </div>
  </div>

  <h2>Exemplo resolvido</h2>
  <p>
    Uma doença atinge 1% da população. O exame tem sensibilidade de 99% (dá positivo em 99% dos doentes) e especificidade de
    95% (dá negativo em 95% dos saudáveis). Uma pessoa fez o exame e deu <strong>positivo</strong>. Qual a chance de ela
    estar doente? Chute um número antes de continuar.
  </p>
  <div class="formula">
    P(doente | positivo)<br />
    = P(positivo | doente) × P(doente)<br />
    ÷ P(positivo)<br /><br />
    P(positivo)<br />
    = P(positivo | doente) × P(doente)<br />
    + P(positivo | saudável)<br />
    × P(saudável)
  </div>
  <ol>
    <li>Imagine 10.000 pessoas: 100 doentes e 9.900 saudáveis.</li>
    <li>Dos 100 doentes, 99 dão positivo, e 1 é um falso negativo.</li>
    <li>Dos 9.900 saudáveis, 5% dão positivo: 495 alarmes falsos. Os outros 9.405 dão negativo.</li>
    <li>
      São 99 + 495 = 594 positivos, e 99 deles estão doentes. P(doente | positivo) = 99 ÷ 594 ≈ <strong>16,7%</strong>.
    </li>
    <li>
      Pela fórmula dá o mesmo: P(positivo) = 0,99 × 0,01 + 0,05 × 0,99 = 0,0099 + 0,0495 = 0,0594, e 0,0099 ÷ 0,0594 ≈
      0,167.
    </li>
  </ol>
  ${figuraArvore()}
  <p>
    O exame não foi inútil: a chance subiu de 1% para 16,7%. E se a pessoa fizer um segundo exame, e der positivo de novo? A
    priori agora é 16,7%:
  </p>
  <div class="formula">
    P(doente | dois positivos)<br />
    = 0,99 × 0,167 ÷<br />
    (0,99 × 0,167 + 0,05 × 0,833)<br />
    ≈ 80%
  </div>
  <p>
    A conta supõe que os dois exames erram de forma independente. Se o que enganou o primeiro engana também o segundo, o
    segundo vale menos.
  </p>
  ${figuraPositivos()}
  <p>
    <strong>Agora troque doença por fraude.</strong> São 1% de transações fraudulentas, e o modelo tem recall de 99% e alarme
    falso em 5% das legítimas. Os números são os mesmos, e a precisão é 16,7%: cinco alertas falsos para cada fraude de
    verdade. Por isso, em problemas desbalanceados, olhe a precisão e o recall, e nunca só a acurácia.
  </p>

  <h2>Como usar no scikit-learn</h2>
  <p>
    As condicionais de uma tabela saem do pandas; a precisão, o recall e o Naive Bayes, do scikit-learn.
  </p>
  ${codigo(PROBABILIDADES_EM_PYTHON)}
  <p class="destaque">
    <strong>Uma probabilidade prevista não é uma certeza.</strong> Antes de usar o <code>predict_proba</code> como chance de
    verdade numa decisão da empresa, confira a calibração com <code>CalibrationDisplay</code>.
  </p>

  <h2>Para ir além</h2>
  <ul>
    <li>
      <strong>Probabilidade desde o começo:</strong> <em>Introduction to Probability</em>, de Joseph Blitzstein e Jessica
      Hwang, é o livro do curso que está nas referências, e é gratuito. O capítulo 2 é o da condicional; os capítulos 3, 4 e 5
      trazem a binomial, a Poisson e a exponencial.
    </li>
    <li>
      <strong>Bayes empírico:</strong> <em>Bayesian Data Analysis</em>, nas referências. A Beta-Binomial está no capítulo 2, e
      o exemplo dos tumores em ratos, que tira a priori de estudos parecidos, no capítulo 5.
    </li>
    <li><strong>Encolhimento:</strong> o artigo de Efron e Morris (1975), também nas referências, com os rebatedores de beisebol.</li>
    <li>
      <strong>Pensar com posterioris:</strong> os capítulos 2 e 3 de <em>Statistical Rethinking</em>, de Richard McElreath.
    </li>
  </ul>
`;
