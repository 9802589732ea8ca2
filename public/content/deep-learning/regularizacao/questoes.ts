/*
 * Supplies ten multiple-choice questions on dropout, weight decay, early stopping, honest
 * evaluation and overfitting. Each has four alternatives, and every alternative carries its own
 * explanation, so a wrong choice is answered with the slip that leads to it. The field correta
 * points to the right one by position, counting from 0. The last three questions quote results
 * measured in the guided project, so their numbers must follow it if the project is trained again.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * Reordering alternatives means updating correta, and the explanation that opens with "Correta"
 * should sit at that position: in q1, index 2 is the third option, 2,5. Several distractors are
 * the result of a specific mistake, so a changed input calls for recomputing them too. In q8, 95%
 * of 80 is 76 points: 61 of the 62 unswapped plus 15 swapped. In q9, 2,911 is 3 × (1 −
 * 0.0001)^300, which implies a learning rate of 0.01 when λ = 0.01.
 */
export const questoes: Questao[] = [
  {
    id: 'dl4-q1',
    enunciado: html`
      <p>
        Numa camada com dropout invertido e p = 0,2, um neurônio de ativação h = 2,0 <strong>não</strong> foi
        desligado neste passo do treino. Que valor ele entrega à camada seguinte?
      </p>
    `,
    alternativas: [
      {
        texto: '1,6',
        explicacao:
          'Isso é 2,0 × 0,8, a média que ele teria sem a reescala. O dropout invertido divide por 0,8, em vez de multiplicar.',
      },
      {
        texto: '2,0',
        explicacao:
          'Esse é o valor na inferência. No treino, quem fica é ampliado para compensar as vezes em que falta.',
      },
      {
        texto: '2,5',
        explicacao:
          'Correta. O fator é 1 ÷ (1 − 0,2) = 1,25. Valendo 2,5 em 80% dos passos e 0 nos outros, a média continua 2,0.',
      },
      {
        texto: '10,0',
        explicacao:
          'Isso é 2,0 ÷ 0,2. O p é a probabilidade de desligar, e a divisão é pela de ficar, 1 − p.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl4-q2',
    enunciado: html`
      <p>
        O código que avalia uma rede com dropout nunca chama <code>model.eval()</code>. O que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'As máscaras continuam sendo sorteadas, e as previsões ficam ruidosas',
        explicacao:
          'Correta. A mesma entrada recebe respostas diferentes a cada chamada, e a nota tende a sair pior que a da rede inteira.',
      },
      {
        texto: 'Os pesos continuam sendo atualizados, agora com os dados de validação',
        explicacao:
          'Os pesos só mudam quando o otimizador dá um passo. O modo de treino muda o comportamento de camadas como o dropout.',
      },
      {
        texto: 'Nada, desde que a avaliação esteja dentro de um bloco torch.no_grad()',
        explicacao: 'O no_grad() só deixa de preparar os gradientes. O dropout continua ligado dentro dele.',
      },
      {
        texto: 'O PyTorch levanta um erro ao receber dados que não são do treino',
        explicacao:
          'Ele não sabe de onde os dados vêm. O código roda sem aviso, e por isso o engano é tão comum.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl4-q3',
    enunciado: html`
      <p>
        Um peso vale w = 2,0, e o gradiente da perda, sem a penalidade, é g = 0,5. Quanto ele vale depois de um passo
        de SGD puro, com taxa de aprendizado 0,1 e a penalidade (λ ÷ 2) × w², com λ = 0,01?
      </p>
    `,
    alternativas: [
      {
        texto: '1,950',
        explicacao: 'Esse é o passo sem penalidade, 2,0 − 0,1 × 0,5. Falta somar λ × w ao gradiente.',
      },
      {
        texto: '1,948',
        explicacao: 'Correta. O gradiente total é 0,5 + 0,01 × 2,0 = 0,52, e 2,0 − 0,1 × 0,52 = 1,948.',
      },
      {
        texto: '1,930',
        explicacao:
          'Aqui λ × w = 0,02 foi tirado direto do peso. Ele faz parte do gradiente, e também é multiplicado pela taxa.',
      },
      {
        texto: '1,952',
        explicacao:
          'Aqui a penalidade foi subtraída do gradiente, e afastou o peso de zero. Ela se soma: 0,5 + 0,02.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl4-q4',
    enunciado: html`
      <p>
        Com o Adam, por que se recomenda o AdamW, em vez de somar λ × w ao gradiente?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque o AdamW ajusta o λ sozinho, conforme a perda de validação',
        explicacao: 'O AdamW nem vê a validação. O λ continua sendo um hiperparâmetro que você escolhe.',
      },
      {
        texto: 'Porque o AdamW zera os pesos inúteis e deixa a rede menor e mais rápida',
        explicacao:
          'Ele multiplica os pesos por um fator pouco menor que 1. Eles encolhem, mas a rede continua do mesmo tamanho.',
      },
      {
        texto: 'Porque somar λ × w ao gradiente faz os pesos crescerem, em vez de encolher',
        explicacao:
          'Esse termo puxa os pesos para zero em qualquer otimizador. No Adam, o que fica errado é a força do puxão.',
      },
      {
        texto: 'Porque o Adam divide o gradiente por √v̂, e a penalidade é dividida junto',
        explicacao:
          'Correta. Pesos de gradiente grande quase não são penalizados, e os de gradiente pequeno são demais. O AdamW aplica o decaimento fora dessa divisão.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl4-q5',
    enunciado: html`
      <p>
        Se o treino fosse até o fim, as perdas de validação das épocas 1 a 7 seriam 0,80; 0,60; 0,50; 0,52; 0,51;
        0,53; 0,49. Com parada antecipada de paciência 3, o que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'Para na época 4 e fica com os pesos da época 3',
        explicacao: 'Isso seria com paciência 1. Na época 4, o contador está só em 1.',
      },
      {
        texto: 'Para na época 6 e fica com os pesos da época 3',
        explicacao:
          'Correta. As épocas 4, 5 e 6 não batem 0,50, e o contador chega a 3. A época 7 nunca é treinada.',
      },
      {
        texto: 'Para na época 6 e fica com os pesos da época 6',
        explicacao: 'A época 6 é a da parada, mas os pesos restaurados são os da menor perda vista, 0,50.',
      },
      {
        texto: 'Vai até a época 7, porque a época 5 zerou o contador',
        explicacao:
          'O 0,51 é menor que o valor da época anterior, mas a comparação é com o melhor até ali, 0,50.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dl4-q6',
    enunciado: html`
      <p>
        Uma colega treinou dez configurações, mediu todas no conjunto de teste e relatou a maior acurácia, 0,91. O que
        dizer desse número?
      </p>
    `,
    alternativas: [
      {
        texto: 'É honesto, porque nenhum gradiente foi calculado com o teste',
        explicacao:
          'O gradiente não é o único caminho do vazamento. Escolher entre dez modelos também usa a informação do teste.',
      },
      {
        texto: 'É pessimista, porque a configuração vencedora foi regularizada',
        explicacao:
          'A regularização costuma piorar a nota de treino. Ela não faz o teste subestimar o modelo.',
      },
      {
        texto: 'Tende a ser otimista, porque a escolha da configuração olhou para o teste',
        explicacao:
          'Correta. A maior de dez notas inclui a sorte daquela amostra. Escolha pela validação e meça no teste só a escolhida.',
      },
      {
        texto: 'É honesto, desde que as dez tenham usado a mesma semente',
        explicacao:
          'A semente repete o treino. A sorte de uma rede combinar com aqueles exemplos de teste continua lá.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl4-q7',
    enunciado: html`
      <p>
        Depois de 50 épocas, a perda de treino de um classificador de duas classes equilibradas é 0,62, e a de
        validação, 0,65. As duas curvas estão planas, e você sabe que dá para ir muito melhor. Qual é o próximo passo?
      </p>
    `,
    alternativas: [
      {
        texto: 'Aumentar a rede ou diminuir a regularização',
        explicacao:
          'Correta. Responder 0,5 para tudo já dá 0,69. Perdas altas e juntas são underfitting: a rede vai mal até no treino.',
      },
      {
        texto: 'Subir o dropout, para fechar a distância entre as duas',
        explicacao:
          'A distância de 0,03 não é o problema. Mais dropout tira liberdade de uma rede que já tem pouca.',
      },
      {
        texto: 'Juntar mais exemplos e manter a mesma rede',
        explicacao: 'Mais dados ajudam quem decora. Esta rede não dá conta nem dos exemplos que já tem.',
      },
      {
        texto: 'Ligar a parada antecipada com pouca paciência',
        explicacao: 'Ela economizaria épocas, mas pararia na mesma perda alta. A validação não está subindo.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dl4-q8',
    enunciado: html`
      <p>
        No projeto guiado, a rede grande treina com 80 pontos, 18 deles com o rótulo trocado. Ela chega a 95% de
        acurácia no treino e "acerta" 15 dos 18 trocados. O que isso mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Que ela percebeu quais rótulos estavam errados e os corrigiu',
        explicacao:
          'Acertar, aqui, é repetir o rótulo errado. Se ela os corrigisse, a acurácia de treino não passaria de 62 em 80, ou 77,5%.',
      },
      {
        texto: 'Que ela generaliza bem, e deve acertar perto de 95% em dados novos',
        explicacao: 'Em 5.000 pontos novos, ela acerta 79,6%. A nota do treino não mede a generalização.',
      },
      {
        texto: 'Que faltou capacidade, já que 3 dos trocados ficaram de fora',
        explicacao: 'Acertar esses 3 seria decorar ainda mais. Uma rede bem menor vai melhor na validação.',
      },
      {
        texto: 'Que ela decorou o ruído dos rótulos: é overfitting',
        explicacao:
          'Correta. A troca foi sorteada, e não há padrão nela para aprender. Na validação, ela acerta 81,7%, menos que os 84,0% da rede pequena.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dl4-q9',
    enunciado: html`
      <p>
        Com o Adam e a penalidade L2 somada ao gradiente, um peso que a perda não usa cai de 3 para 0,766 em 300
        passos. O resultado é o mesmo com λ = 0,01 e com λ = 0,0001. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'Com λ = 0,0001, o produto λ × w é tão pequeno que o computador o arredonda',
        explicacao:
          'λ × w = 0,0003 é representado sem dificuldade. E, se virasse zero, o peso ficaria parado em 3.',
      },
      {
        texto: '0,766 é o ponto em que a perda e a penalidade se equilibram',
        explicacao:
          'A perda não usa esse peso, então o único equilíbrio é o zero. Ele ainda estava a caminho.',
      },
      {
        texto: 'O Adam divide λ × w pelo tamanho dele mesmo, e o passo fica perto da taxa de aprendizado',
        explicacao:
          'Correta. O λ aparece em m̂ e em √v̂, e se cancela. No AdamW, o mesmo peso termina em 2,911 e em 2,999.',
      },
      {
        texto: 'Todo weight decay encolhe no mesmo ritmo, e o λ só muda o destino',
        explicacao:
          'No AdamW, cada passo multiplica o peso por 1 − η × λ. O ritmo depende do λ: o peso termina em 2,911 ou em 2,999.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dl4-q10',
    enunciado: html`
      <p>
        Com paciência 20, a parada antecipada do projeto parou na época 109 e devolveu a rede da época 89, com perda
        de validação 0,326. Num treino igual, levado até a época 200, o mínimo foi 0,304, na época 121. O que ajuda a
        não perder um mínimo assim?
      </p>
    `,
    alternativas: [
      {
        texto: 'Exigir uma melhora mínima antes de zerar o contador',
        explicacao:
          'Com essa exigência, menos épocas contam como melhora. O treino para na mesma época ou antes, nunca depois.',
      },
      {
        texto: 'Aumentar a paciência, ainda restaurando a melhor época',
        explicacao:
          'Correta. A curva oscila, e o mínimo veio 32 épocas depois da 89. O custo é o tempo. Uma validação maior que estes 300 pontos também ajuda a saber se a melhora é real.',
      },
      {
        texto: 'Treinar sempre as 200 épocas e ficar com os últimos pesos',
        explicacao: 'Na época 200, a perda de validação é 0,432, bem pior que os 0,326 da rede devolvida.',
      },
      {
        texto: 'Vigiar a perda de treino, que oscila menos que a de validação',
        explicacao:
          'Ela continua caindo enquanto a rede decora. Escolheria uma das últimas épocas, com a validação perto de 0,43.',
      },
    ],
    correta: 1,
  },
];
