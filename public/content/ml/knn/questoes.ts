/*
 * Holds the k-NN quiz as plain data, with no logic beyond the html templates that build the
 * question statements when the module loads. The ids starting with knn-q cover the basic ideas,
 * such as what fit stores, overfitting at k = 1, scale and the choice of k. Those starting with
 * knnr-q go deeper, with worked distances, weighted votes, tree search, probability steps and
 * error bounds. Several questions reuse the numbers of the theory page in teoria.ts, so a changed
 * example there has to be recalculated here too, in the wrong answers as well as in the right one.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * The field correta is a zero-based position in alternativas, so reordering the options means
 * updating it: in knnr-q7 the value 2 selects "18%", from 2 · 0,1 · 0,9. The explanation of the
 * selected option opens with "Correta.", a second sign to keep in step. Wrong options explain
 * their own mistake, often with a number: in knnr-q6, 32 comes from 4 · 8 and 0,707 from √0,5,
 * while the answer is 4 ÷ 8 = 0,5. Ids must stay distinct. Some option strings carry code tags
 * although they are not built with html.
 */
export const questoes: Questao[] = [
  {
    id: 'knn-q1',
    enunciado: html`<p>O que acontece quando você chama <code>fit</code> num <code>KNeighborsClassifier</code>?</p>`,
    alternativas: [
      {
        texto: 'Ele guarda os dados de treino e os organiza para a busca',
        explicacao:
          'Correta. Não há pesos para aprender. As distâncias só são calculadas quando chega um ponto para prever.',
      },
      {
        texto: 'Ele calcula a distância entre todos os pares de pontos do treino',
        explicacao:
          'Essas distâncias não serviriam: o que importa é a distância até o ponto novo, que ainda não chegou.',
      },
      {
        texto: 'Ele ajusta o valor de k que mais acerta no treino',
        explicacao: 'O k é você quem dá. Se fosse escolhido pelo acerto no treino, ganharia sempre k = 1.',
      },
      {
        texto: 'Ele encontra o centro de cada classe e descarta os pontos',
        explicacao:
          'Isso descreve o classificador do centroide mais próximo (NearestCentroid). O k-NN precisa de todos os pontos.',
      },
    ],
    correta: 0,
  },
  {
    id: 'knn-q2',
    enunciado: html`
      <p>Com k = 1, um k-NN acerta 100% no treino e 71% no teste. O que está acontecendo?</p>
    `,
    alternativas: [
      {
        texto: 'Underfitting: um vizinho só é pouca informação para aprender o padrão',
        explicacao:
          'No underfitting o modelo vai mal também no treino. Aqui ele decorou tudo, inclusive o ruído.',
      },
      {
        texto: 'Overfitting: cada ponto do treino é o seu próprio vizinho mais próximo',
        explicacao:
          'Correta. Os 100% são garantidos e não dizem nada. Um k maior dilui o ruído e tende a melhorar o teste.',
      },
      {
        texto: 'O teste é pequeno demais; com mais pontos, ele também chegaria a 100%',
        explicacao:
          'Mais pontos de teste só mediriam melhor os mesmos 71%. A diferença para o treino vem do modelo.',
      },
      {
        texto: 'Há vazamento: pontos do teste entraram no treino e inflaram o acerto',
        explicacao:
          'O vazamento inflaria o acerto no teste, que é justamente o baixo. Os 100% do treino aparecem sempre que k = 1.',
      },
    ],
    correta: 1,
  },
  {
    id: 'knn-q3',
    enunciado: html`
      <p>
        Um k-NN usa renda (de R$ 1.000 a R$ 30.000) e idade (de 18 a 80 anos), sem padronizar. Qual é o efeito?
      </p>
    `,
    alternativas: [
      {
        texto: 'A idade domina, porque os seus valores são mais parecidos entre si',
        explicacao:
          'É o contrário: diferenças pequenas somam pouco na distância. Quem domina é a feature de diferenças grandes.',
      },
      {
        texto: 'A renda decide quase sozinha quem é vizinho de quem',
        explicacao:
          'Correta. Uma diferença de R$ 500 pesa mais que toda a faixa de idades. Padronizar põe as duas na mesma régua.',
      },
      {
        texto: 'Nenhum: a distância euclidiana já compensa as unidades das features',
        explicacao: 'Ela soma os quadrados das diferenças como vierem, sem saber o que é real e o que é ano.',
      },
      {
        texto: 'As previsões ficam mais lentas, mas continuam as mesmas',
        explicacao: 'O tempo não muda. O que muda são os vizinhos e, com eles, as previsões.',
      },
    ],
    correta: 1,
  },
  {
    id: 'knn-q4',
    enunciado: html`
      <p>
        Do mais próximo ao mais distante, os vizinhos de um cliente são: sim, não, não, sim, sim. O que o k-NN prevê com
        k = 1, k = 3 e k = 5?
      </p>
    `,
    alternativas: [
      {
        texto: 'sim, não, sim',
        explicacao:
          'Correta. Com 1, só o primeiro vota: sim. Com 3, são dois "não" contra um "sim". Com 5, três "sim" contra dois "não".',
      },
      {
        texto: 'sim, não, não',
        explicacao: 'Os dois primeiros estão certos. Com k = 5, são três "sim" contra dois "não".',
      },
      {
        texto: 'sim, sim, sim',
        explicacao:
          'Com k = 3, o primeiro vizinho é "sim", mas os outros dois são "não". Na votação simples, o mais próximo não vale mais.',
      },
      {
        texto: 'sim, não, empate',
        explicacao: 'Com cinco votos e duas classes não há empate: três "sim" contra dois "não".',
      },
    ],
    correta: 0,
  },
  {
    id: 'knn-q5',
    enunciado: html`<p>Qual é a forma correta de escolher k?</p>`,
    alternativas: [
      {
        texto: 'Medir vários valores no conjunto de teste e ficar com o que mais acerta',
        explicacao:
          'Assim o teste participa da escolha e deixa de medir o desempenho em dados novos: o resultado sai otimista.',
      },
      {
        texto: 'Comparar vários valores por validação cruzada no conjunto de treino',
        explicacao:
          'Correta. Cada k é avaliado em pontos que não estavam entre os vizinhos, e o teste fica guardado para o fim.',
      },
      {
        texto: 'Ficar com o valor de maior acurácia no próprio conjunto de treino',
        explicacao: 'Esse valor é sempre k = 1, em que cada ponto é vizinho de si mesmo.',
      },
      {
        texto: 'Usar a raiz quadrada do número de exemplos, que é o valor ótimo',
        explicacao:
          'É uma regra de bolso para começar a procurar. O melhor k depende do ruído e da forma da fronteira.',
      },
    ],
    correta: 1,
  },
  {
    id: 'knn-q6',
    enunciado: html`
      <p>
        Uma empresa tem 50 milhões de clientes e precisa classificar cada compra em tempo real. Qual é o maior problema de
        usar um k-NN comum, com busca exata?
      </p>
    `,
    alternativas: [
      {
        texto: 'O treino levaria dias a cada atualização da base',
        explicacao: 'O treino é a parte barata: só guarda os dados. O custo aparece na hora de prever.',
      },
      {
        texto: 'Cada previsão precisa procurar os vizinhos na base inteira',
        explicacao:
          'Correta. Por força bruta, são 50 milhões de distâncias por compra. Um modelo que resume o treino em pesos responde muito mais depressa.',
      },
      {
        texto: 'Com tantos clientes, o modelo entra em overfitting',
        explicacao: 'Mais dados ajudam o k-NN: os vizinhos ficam mais próximos. O problema é o tempo.',
      },
      {
        texto: 'O k precisaria ser da ordem de milhões para representar a base',
        explicacao:
          'O k pode crescer devagar com a base. E um k grande não é o que encarece a busca, e sim percorrer todos os pontos.',
      },
    ],
    correta: 1,
  },
  {
    id: 'knn-q7',
    enunciado: html`<p>Por que o k-NN pode ir mal quando há muitas features?</p>`,
    alternativas: [
      {
        texto: 'As distâncias ficam parecidas, e o vizinho mais próximo deixa de ser especial',
        explicacao:
          'Correta. É a maldição da dimensionalidade. Em 1.000 dimensões uniformes, o ponto mais distante está só 11% mais longe que o mais próximo.',
      },
      {
        texto: 'A distância euclidiana só está definida para duas ou três features',
        explicacao:
          'A fórmula vale para qualquer número de features. O que se perde é a utilidade do resultado.',
      },
      {
        texto: 'Cada feature a mais exige um k maior, até ele passar do tamanho do treino',
        explicacao: 'Não há essa regra. O k se escolhe por validação, com poucas features ou com muitas.',
      },
      {
        texto: 'O modelo precisa aprender um peso por feature, e faltam dados para tantos',
        explicacao:
          'O k-NN não aprende pesos. Todas as features entram iguais na distância, inclusive as que não ajudam.',
      },
    ],
    correta: 0,
  },
  {
    id: 'knnr-q1',
    enunciado: html`
      <p>
        Um cliente novo tem renda de R$ 5.000 e 30 anos. A tem R$ 5.100 e 55 anos; B tem R$ 5.400 e 31 anos. No treino, o
        desvio padrão da renda é R$ 1.500 e o da idade, 12 anos. Quem é o mais próximo?
      </p>
    `,
    alternativas: [
      {
        texto: 'A nos valores originais e B depois de padronizar',
        explicacao:
          'Correta. Sem padronizar, A está a 103,08 e B, a 400,00. Padronizados, A fica a 2,08 e B, a 0,28.',
      },
      {
        texto: 'B nos valores originais e A depois de padronizar',
        explicacao:
          'Está invertido. Nos valores originais, os R$ 400 de diferença de B pesam muito mais que os 25 anos de A.',
      },
      {
        texto: 'A nos dois casos: padronizar muda as distâncias, mas não a ordem',
        explicacao:
          'A ordem só se manteria se todas as features fossem divididas pelo mesmo número. Aqui, uma é dividida por 1.500 e a outra, por 12.',
      },
      {
        texto: 'B nos dois casos, porque tem quase a mesma idade',
        explicacao:
          'Nos valores originais, a idade quase não conta: 25 anos de diferença somam menos que R$ 400.',
      },
    ],
    correta: 0,
  },
  {
    id: 'knnr-q2',
    enunciado: html`
      <p>
        Com k = 3, os vizinhos são: classe A à distância 0,5, classe B a 2,0 e classe B a 2,5. O que se prevê com
        <code>weights='uniform'</code> e com <code>weights='distance'</code>?
      </p>
    `,
    alternativas: [
      {
        texto: 'B com votos iguais e A com pesos por distância',
        explicacao:
          'Correta. Em votos, B ganha por 2 a 1. Em pesos, A tem 1 ÷ 0,5 = 2,00, e B, 0,50 + 0,40 = 0,90.',
      },
      {
        texto: 'A com votos iguais e B com pesos por distância',
        explicacao:
          'Com votos iguais, a distância não conta, e B tem dois votos. É o peso 1 ÷ d que favorece A.',
      },
      {
        texto: 'B nos dois casos, porque dois vizinhos sempre somam mais que um',
        explicacao:
          'Na votação ponderada, um vizinho muito próximo pode pesar mais que dois distantes: 2,00 contra 0,90.',
      },
      {
        texto: 'B com votos iguais e B com pesos: a soma das distâncias de B é maior',
        explicacao: 'O peso é o inverso da distância. Estar longe diminui o voto, em vez de aumentá-lo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'knnr-q3',
    enunciado: html`
      <p>Para a = (1, 2) e b = (2, 4), quais são as distâncias de cosseno, de Manhattan e euclidiana?</p>
    `,
    alternativas: [
      {
        texto: '0, 3 e 2,24',
        explicacao:
          'Correta. Os dois apontam na mesma direção, e por isso a de cosseno é 0. As diferenças são 1 e 2: somam 3, e √(1 + 4) = 2,24.',
      },
      {
        texto: '1, 3 e 2,24',
        explicacao: 'O cosseno é 1, mas a distância é 1 − cosseno: 0 para vetores de mesma direção.',
      },
      {
        texto: '0, 2,24 e 3',
        explicacao:
          'As duas últimas estão trocadas. Manhattan soma as diferenças (1 + 2), e a euclidiana é a linha reta, que nunca é maior.',
      },
      {
        texto: '0, 3 e 5',
        explicacao: 'Faltou tirar a raiz: 1² + 2² = 5, e √5 = 2,24.',
      },
    ],
    correta: 0,
  },
  {
    id: 'knnr-q4',
    enunciado: html`
      <p>
        Uma base tem 500 mil linhas e 200 features numéricas. Alguém propõe usar <code>algorithm='kd_tree'</code> para
        acelerar as previsões do k-NN. O que esperar?
      </p>
    `,
    alternativas: [
      {
        texto:
          "Quase nenhum ganho: em 200 dimensões a árvore poda pouco, e <code>'auto'</code> escolheria força bruta",
        explicacao:
          'Correta. A bola da melhor distância atravessa quase todos os cortes. Acima de 15 features, o scikit-learn nem tenta a árvore no modo automático.',
      },
      {
        texto: 'Um ganho enorme: a busca passa a custar log(n), qualquer que seja o número de features',
        explicacao:
          'Esse custo vale em poucas dimensões. Com muitas, a busca acaba visitando quase todos os pontos.',
      },
      {
        texto: 'Previsões mais rápidas e um pouco menos exatas, porque a árvore pula pontos',
        explicacao:
          'A KD-tree é exata: só pula pontos que com certeza estão mais longe. Quem troca exatidão por velocidade é a busca aproximada.',
      },
      {
        texto: 'Um erro, porque a KD-tree aceita no máximo 20 dimensões',
        explicacao:
          'Ela aceita qualquer número. As 20 dimensões são o ponto a partir do qual ela costuma perder a vantagem.',
      },
    ],
    correta: 0,
  },
  {
    id: 'knnr-q5',
    enunciado: html`
      <p>
        Um <code>KNeighborsClassifier(n_neighbors=5)</code>, com votos iguais, é usado com um limiar de 0,7 sobre
        <code>predict_proba</code>. Mudar o limiar para 0,75 faz diferença?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sim: menos casos passam, porque o limiar ficou mais exigente',
        explicacao:
          'Isso valeria com probabilidades contínuas. Aqui não existe nenhum valor entre 0,7 e 0,75 para ficar de fora.',
      },
      {
        texto: 'Sim, mas só se o modelo tiver sido treinado com os dados padronizados',
        explicacao:
          'Padronizar muda quem são os vizinhos. Com cinco deles, as frações possíveis continuam as mesmas.',
      },
      {
        texto: 'Não: as probabilidades só podem ser 0, 0,2, 0,4, 0,6, 0,8 ou 1',
        explicacao:
          'Correta. Cada uma é uma fração de 5 vizinhos. Com os dois limiares passam os mesmos casos: os de 0,8 e de 1.',
      },
      {
        texto: 'Não: a classe prevista é sempre a da maioria, e o limiar é ignorado',
        explicacao:
          'É o que <code>predict</code> faz. Quem compara <code>predict_proba</code> com um limiar decide por conta própria.',
      },
    ],
    correta: 2,
  },
  {
    id: 'knnr-q6',
    enunciado: html`
      <p>
        Numa regressão com k-NN, o ruído de y tem variância σ² = 4. Com k = 8, quanto vale o termo de variância do erro
        esperado?
      </p>
    `,
    alternativas: [
      {
        texto: '4',
        explicacao:
          'Esse é o ruído de um ponto só, ou a variância com k = 1. A média de 8 vizinhos varia menos.',
      },
      {
        texto: '0,5',
        explicacao: 'Correta. A média de k valores independentes tem variância σ²/k = 4 ÷ 8 = 0,5.',
      },
      {
        texto: '32',
        explicacao: 'Isso é 4 · 8. Juntar vizinhos diminui a variância da média, não a multiplica.',
      },
      {
        texto: '0,707',
        explicacao: 'Esse é o desvio padrão da média, √0,5. O termo do erro é a variância.',
      },
    ],
    correta: 1,
  },
  {
    id: 'knnr-q7',
    enunciado: html`
      <p>
        Num problema de duas classes, o melhor classificador possível erra 10% (o erro de Bayes). Com infinitos dados, qual
        é o maior erro que o 1-NN pode ter, segundo Cover e Hart?
      </p>
    `,
    alternativas: [
      {
        texto: '10%, porque com infinitos dados o 1-NN alcança o erro de Bayes',
        explicacao:
          'Esse é o limite de baixo. Para chegar a ele em geral, k precisa crescer junto com os dados.',
      },
      {
        texto: '20%, o dobro do erro de Bayes',
        explicacao:
          'O dobro também é um limite válido, mas folgado. O de Cover e Hart é mais justo: 2·E*·(1 − E*).',
      },
      {
        texto: '18%',
        explicacao: 'Correta. 2·E*·(1 − E*) = 2 · 0,1 · 0,9 = 0,18.',
      },
      {
        texto: '9%',
        explicacao:
          'Isso é 0,1 · 0,9: faltou multiplicar por 2. E nenhum classificador erra menos que os 10%.',
      },
    ],
    correta: 2,
  },
];
