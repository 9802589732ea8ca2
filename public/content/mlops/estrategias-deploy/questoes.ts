/*
 * Holds the ten multiple-choice questions of the deploy strategies quiz as plain data. They go
 * from shadow mode and hash assignment to canary and ramp, then to the size, unit and imbalance of
 * an A/B test, and end with bandits and the size of a first stage. Each question pairs an HTML
 * statement with four alternatives, and each alternative carries its own explanation, so a wrong
 * choice can be answered with the reason it is wrong. Figures quoted from the project are typed
 * into the text and do not follow its measurements.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based index into `alternativas`: in 'dep-q1' the value 1 points to the
 * second one. Reordering alternatives means updating it, and the explanation that opens with
 * "Correta." must stay on the same entry. Numbers in one question support each other. At 600
 * requests per minute, a 1% canary gets 6 and a 25% one 150, and 30 minutes at 25% give 4,500. In
 * 'dep-q5', half the effect needs four times the users, about 229 thousand per arm, and two arms
 * at 20 thousand a day take 23 days.
 */
export const questoes: Questao[] = [
  {
    id: 'dep-q1',
    enunciado: html`
      <p>
        Um modelo novo rodou uma semana em modo sombra. O que essa semana mostra, e o que não mostra?
      </p>
    `,
    alternativas: [
      {
        texto: 'Mostra se a conversão sobe, mas não a latência, porque a resposta é descartada',
        explicacao:
          'É o contrário. A latência se mede mesmo que a resposta seja descartada. A conversão depende de alguém ver a resposta.',
      },
      {
        texto: 'Mostra erros, latência e discordância, mas não o efeito no negócio',
        explicacao:
          'Correta. No projeto, a sombra achou as exceções do canal parceiro e um p99 de 147 ms. Como nenhum cliente recebe a resposta, não há reação a medir.',
      },
      {
        texto: 'Mostra o mesmo que um teste A/B, com a vantagem de não expor ninguém',
        explicacao:
          'O A/B mede como os usuários reagem ao modelo novo. Sem expor ninguém, essa reação não acontece.',
      },
      {
        texto: 'Mostra só o que a validação já mostrava, porque o modelo é o mesmo',
        explicacao:
          'O modelo é o mesmo, mas as entradas e a máquina são as da produção. O canal parceiro, por exemplo, não estava nos dados de treino.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dep-q2',
    enunciado: html`
      <p>
        Por que escolher o grupo pelo hash do id do usuário, em vez de sortear a cada requisição?
      </p>
    `,
    alternativas: [
      {
        texto: 'Para os dois grupos terem exatamente o mesmo tamanho',
        explicacao:
          'O hash se comporta como um sorteio: os tamanhos ficam perto do pedido, e não exatos. No projeto, pedir 25% deu 24,9%.',
      },
      {
        texto: 'Para os usuários mais ativos verem primeiro o modelo novo',
        explicacao:
          'O hash não sabe nada da atividade de ninguém. Se soubesse, os grupos deixariam de ser comparáveis.',
      },
      {
        texto: 'Para as requisições de um usuário ficarem independentes',
        explicacao:
          'Elas continuam parecidas entre si, e agora vão todas para o mesmo braço. Por isso a análise tem que ser por usuário.',
      },
      {
        texto: 'Para o mesmo usuário ficar sempre no mesmo grupo',
        explicacao:
          'Correta. O balde é o mesmo em qualquer servidor, sem guardar estado. E subir a porcentagem só acrescenta usuários a B, que é do que a rampa precisa.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dep-q3',
    enunciado: html`
      <p>
        O modelo novo leva os erros de 0,5% para 1,5%. O canário cai quando z passa de 3. O que muda com um canário de
        1%, em vez de um de 25%?
      </p>
    `,
    alternativas: [
      {
        texto: 'Ele demora mais a cair, sem causar mais erros até lá',
        explicacao:
          'Correta. No projeto, as medianas foram de 31 minutos contra 6, e de 1,9 erro a mais contra 9. Os erros que o teste precisa ver chegam mais devagar.',
      },
      {
        texto: 'Ele demora mais a cair e, por isso, causa muito mais erros',
        explicacao:
          'Ele fica cerca de 5 vezes mais tempo no ar, mas atende 25 vezes menos requisições por minuto. No fim, erra menos.',
      },
      {
        texto: 'Ele cai no mesmo tempo, porque a taxa de erro é a mesma',
        explicacao:
          'O teste depende da quantidade de requisições, e não só da taxa. São 6 por minuto, contra 150.',
      },
      {
        texto: 'Ele nunca cai, porque 1% do tráfego não basta para o teste',
        explicacao:
          'As contagens se acumulam. No projeto, metade dos canários de 1% já tinha caído em 31 minutos.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dep-q4',
    enunciado: html`
      <p>
        Um candidato passou pelos estágios de 1%, 5% e 25%. Em 50%, o p99 da latência passou de 200 ms, e houve
        rollback. Qual é a explicação mais provável?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo decorou o treino e erra com usuários novos',
        explicacao: 'Overfitting piora as previsões. Não faz o serviço demorar mais quando o tráfego cresce.',
      },
      {
        texto: 'Há um limite de capacidade, que só aparece com volume',
        explicacao:
          'Correta. No projeto, o cluster do candidato saturava com mais de 30% do tráfego. Nenhum tempo de espera em 25% mostraria isso.',
      },
      {
        texto: 'Os primeiros estágios foram curtos demais para medir o p99',
        explicacao:
          'O estágio de 25% teve 4.500 requisições, o bastante para medir um p99. O que mudou em 50% foi a carga.',
      },
      {
        texto: 'O hash mandou os usuários mais pesados para o estágio de 50%',
        explicacao:
          'O balde não tem relação com o perfil do usuário. Cada estágio recebe uma amostra do mesmo público.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dep-q5',
    enunciado: html`
      <p>
        Com conversão de 10%, detectar uma subida de meio ponto pede cerca de 58 mil usuários por braço. E uma subida de
        um quarto de ponto?
      </p>
    `,
    alternativas: [
      {
        texto: 'Cerca de 116 mil, o dobro para metade do efeito',
        explicacao:
          'O efeito entra ao quadrado. Dobrar a amostra só divide o erro padrão por 1,41, e ele precisa cair pela metade.',
      },
      {
        texto: 'Os mesmos 58 mil, porque a conversão de base não mudou',
        explicacao:
          'A conversão de base dá o tamanho do ruído. Para ver um efeito menor no meio dele, é preciso mais gente.',
      },
      {
        texto: 'Cerca de 229 mil, o quádruplo para metade do efeito',
        explicacao:
          'Correta. O n cresce com 1 ÷ efeito². Com 20 mil usuários novos por dia, são 23 dias de teste.',
      },
      {
        texto: 'Cerca de 29 mil, a metade para metade do efeito',
        explicacao: 'É o contrário: quanto menor o efeito, mais difícil separá-lo do acaso.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dep-q6',
    enunciado: html`
      <p>
        Um time sorteia usuários, mas compara a conversão por requisição, como se elas fossem independentes. O que
        acontece nos testes A/A?
      </p>
    `,
    alternativas: [
      {
        texto: 'Os falsos positivos ficam em 5%, porque os braços são iguais',
        explicacao:
          'Os 5% só valem com o erro padrão certo. No projeto, essa análise acusou diferença em 21,7% dos testes A/A.',
      },
      {
        texto: 'Os falsos positivos caem, porque há mais linhas na amostra',
        explicacao:
          'As linhas a mais repetem as mesmas pessoas. Contá-las como independentes dá uma confiança que os dados não sustentam.',
      },
      {
        texto: 'A conversão de um dos braços sai sempre maior que a do outro',
        explicacao:
          'Não há viés a favor de nenhum braço. A diferença oscila em torno de zero, só que mais do que a análise supõe.',
      },
      {
        texto: 'O erro padrão sai pequeno demais, e os falsos positivos sobem',
        explicacao:
          'Correta. As requisições de um usuário são correlacionadas e vão juntas para o mesmo braço. Analise na unidade que foi sorteada.',
      },
    ],
    correta: 3,
  },
  {
    id: 'dep-q7',
    enunciado: html`
      <p>
        Num A/B meio a meio, o braço B terminou com 48.637 usuários, e o A, com 50.166. O que fazer antes de ler a
        conversão?
      </p>
    `,
    alternativas: [
      {
        texto: 'Investigar o SRM: algo está tirando usuários de um dos braços',
        explicacao:
          'Correta. Um sorteio honesto dá um desequilíbrio desses com p ≈ 0,000001. Enquanto não se souber quem sumiu, os braços não se comparam.',
      },
      {
        texto: 'Nada: com 100 mil usuários, uma diferença dessas é normal',
        explicacao:
          'Com cerca de 100 mil usuários, a diferença entre os braços tem desvio padrão de 314. A observada, 1.529, é quase 5 vezes isso.',
      },
      {
        texto: 'Descartar ao acaso usuários de A, até os braços ficarem iguais',
        explicacao:
          'Os tamanhos ficariam iguais, mas os públicos, não. Quem sumiu de B provavelmente não sumiu ao acaso.',
      },
      {
        texto: 'Deixar o teste rodar mais, até o sorteio compensar a diferença',
        explicacao:
          'Se um defeito tira usuários de B, ele continua tirando. Mais tempo só aumenta a diferença.',
      },
    ],
    correta: 0,
  },
  {
    id: 'dep-q8',
    enunciado: html`
      <p>
        Num A/B, os dois modelos convertem igual. O de B demora mais, e parte dos usuários de celular lento some do log
        desse braço. No painel, B converte mais. O que o empurra para cima?
      </p>
    `,
    alternativas: [
      {
        texto: 'O braço B ficou menor, e amostras menores dão taxas mais altas',
        explicacao:
          'Uma amostra menor dá uma taxa mais ruidosa, para cima ou para baixo. O que pesa é quem saiu, e não quantos.',
      },
      {
        texto: 'Os usuários de B compram mais porque o modelo é novidade',
        explicacao:
          'O efeito novidade existe, mas aqui os modelos convertem igual. O que mudou foi o público registrado.',
      },
      {
        texto: 'O braço B perdeu justamente os usuários que convertem menos',
        explicacao:
          'Correta. No projeto, quem tem celular lento converte 6%, e os outros, 11%. Tirar parte dos primeiros sobe a média de B sem vender nada a mais.',
      },
      {
        texto: 'Os usuários que sumiram de B foram contados no braço A',
        explicacao: 'Eles não foram contados em lugar nenhum. O braço A ficou intacto.',
      },
    ],
    correta: 2,
  },
  {
    id: 'dep-q9',
    enunciado: html`
      <p>
        Em comparação com uma divisão fixa do tráfego, o que um bandit com Thompson sampling ganha, e o que perde?
      </p>
    `,
    alternativas: [
      {
        texto: 'Mede melhor todas as versões, mas perde mais conversões no teste',
        explicacao:
          'É o contrário. O bandit tira tráfego das versões piores, e com isso fica sabendo menos sobre elas.',
      },
      {
        texto: 'Perde menos conversões, mas mede pior as versões que ficam para trás',
        explicacao:
          'Correta. No projeto, perdeu 95 conversões, contra 501 da divisão fixa mantida até o fim, e mandou 86% do tráfego para a melhor versão. Sobrou pouco para medir as outras.',
      },
      {
        texto: 'Garante achar a melhor versão, mas precisa do dobro de usuários',
        explicacao:
          'Com um número finito de usuários, nenhum método garante isso. Um começo azarado pode deixar a melhor versão de lado por um bom tempo.',
      },
      {
        texto: 'Dispensa o sorteio, mas precisa conhecer antes as taxas verdadeiras',
        explicacao:
          'Ele sorteia para cada usuário e aprende as taxas no caminho. Quem já as conhecesse não precisaria de teste.',
      },
    ],
    correta: 1,
  },
  {
    id: 'dep-q10',
    enunciado: html`
      <p>
        Um serviço recebe 600 requisições por minuto, e o canário é conferido a cada minuto. O time aceita no máximo 10
        requisições com falha num deploy que dá errado. Qual é o maior primeiro estágio que respeita isso, se o modelo
        novo falhar em tudo?
      </p>
    `,
    alternativas: [
      {
        texto: '25%, porque um canário grande acha o defeito mais cedo',
        explicacao:
          'Isso vale para defeitos sutis. Com um modelo que falha em tudo, seriam 150 erros já no primeiro minuto.',
      },
      {
        texto: '50%, porque o teste é mais preciso com braços iguais',
        explicacao: 'Um defeito desses não pede precisão. Seriam 300 falhas antes da primeira conferência.',
      },
      {
        texto: '10%, um ponto percentual para cada falha aceita',
        explicacao: 'O limite é de 10 requisições, e não de 10%. Esse canário causaria 60 erros por minuto.',
      },
      {
        texto: 'Cerca de 1,7%, que dá 10 requisições em um minuto',
        explicacao:
          'Correta. Um defeito grave cai no primeiro minuto, e o estrago é um minuto de canário: 10 ÷ 600 ≈ 1,7%.',
      },
    ],
    correta: 3,
  },
];
