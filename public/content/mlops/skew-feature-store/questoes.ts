/*
 * Holds the ten multiple-choice questions of the topic, each with four alternatives and an
 * explanation for every one, right or wrong. The measured numbers quoted in the text come from
 * medidas and soAJanela, and are formatted into the strings once, when the module loads. The
 * sentences around them are fixed, so they keep saying that a value rose, fell or hardly changed
 * whatever the numbers become. If the project's results change, reread the explanations of
 * questions 2 and 4 to 8 against the new values.
 */
import { formatar, n3, porcento } from '../../../src/formato';
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';
import { medidas } from '../projetos/skew-feature-store';
import { soAJanela } from './dados';

/**
 * Similar names sit at different levels here. The top-level offline is an object with auc,
 * precisao and alertasPorDia, while vazado.offline is a single AUC. Likewise, servico is an object
 * with the results of the service that carries three errors, while vazado.servido is one number.
 * Questions 6 and 7 compare offline with servico; question 2 compares the two vazado values with
 * certo.auc.
 */
const { certo, vazado, defasagem, offline, servico, semHistorico } = medidas;
/**
 * The entry for a 24-hour lag, which the texts call the daily store. Question 4 quotes servido,
 * the AUC of the model trained on exact features; question 5 sets it against alinhado, from
 * training with the same lag. The wording there needs certo.auc above alinhado and alinhado above
 * servido.
 */
const diaria = defasagem[24];

/**
 * In each question, correta is the zero-based position of the right alternative, so 1 means the
 * second one. Reordering alternatives requires changing it too. The explanation at that position
 * is also the only one that opens with "Correta.", which gives a quick check after an edit. Some
 * prose rests on small sums: in question 4, 8 purchases 1.5 hours apart span 7 × 1.5 = 10.5 hours,
 * hence "umas 10 horas". In question 8, a purchase of 80 over a default mean of 1.0 gives a ratio
 * of 80, while over a usual mean near 90 it would be about 0.89.
 */
export const questoes: Questao[] = [
  {
    id: 'skw-q1',
    enunciado: html`<p>Qual é a diferença entre skew (entre treino e serviço) e drift?</p>`,
    alternativas: [
      {
        texto: 'O skew atinge as features; o drift atinge apenas os rótulos que o modelo prevê',
        explicacao:
          'O drift também atinge as features: o valor das compras sobe com a inflação, por exemplo. O que separa os dois é a causa.',
      },
      {
        texto: 'No drift, o mundo mudou; no skew, o sistema monta a feature de dois jeitos',
        explicacao:
          'Correta. O skew pode existir desde o primeiro dia de produção, mesmo que o mundo fique parado.',
      },
      {
        texto: 'O skew cresce aos poucos, com os meses; o drift já está lá no primeiro dia',
        explicacao:
          'O comum é o contrário. O drift vem com o tempo, e o skew chega junto com o código que o causa.',
      },
      {
        texto: 'São dois nomes para o mesmo problema, que um retreino com dados novos resolve',
        explicacao:
          'O retreino pode ajudar no drift. No skew, os dados novos passam pelo mesmo código de treino, e a diferença para o serviço continua.',
      },
    ],
    correta: 1,
  },
  {
    id: 'skw-q2',
    enunciado: html`
      <p>
        Um modelo novo de fraude tem AUC offline de ${formatar(vazado.offline)}, bem acima da do anterior, num teste separado
        por data. Em produção, é pior que o anterior desde o primeiro dia. Qual é a primeira suspeita?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo decorou o treino e precisa de mais regularização',
        explicacao:
          'Quem decora o treino já vai mal no teste separado. Aqui o teste foi ótimo: ele tem algo que a produção não tem.',
      },
      {
        texto: 'Os fraudadores mudaram de tática logo depois da implantação',
        explicacao:
          'Isso seria drift. É possível, mas seria muita coincidência, e não explica o salto da nota offline.',
      },
      {
        texto: 'Uma feature carrega informação de depois do evento',
        explicacao: `Correta. O futuro vaza para o treino e para o teste, mas não para a produção. No projeto, deu ${n3(vazado.offline)} offline e ${n3(vazado.servido)} servido, contra ${n3(certo.auc)} do modelo certo.`,
      },
      {
        texto: 'O limiar do alerta ficou alto demais para o modelo novo',
        explicacao:
          'Um limiar ruim muda o número de alertas, mas não explica uma AUC offline tão acima da anterior.',
      },
    ],
    correta: 2,
  },
  {
    id: 'skw-q3',
    enunciado: html`
      <p>Você vai juntar eventos a uma tabela de features que muda com o tempo. O que faz o join no ponto no tempo (as-of)?</p>
    `,
    alternativas: [
      {
        texto: 'Para cada evento, pega a última linha calculada até a hora dele',
        explicacao:
          'Correta. É a linha mais recente com hora menor ou igual à do evento: o que se sabia naquele instante.',
      },
      {
        texto: 'Para cada evento, pega a linha que resume o dia em que ele ocorreu',
        explicacao:
          'Esse é o join pela data. A linha foi calculada no fim do dia e inclui o que veio depois do evento.',
      },
      {
        texto: 'Para cada evento, pega a linha de hora mais próxima, antes ou depois',
        explicacao:
          'Para um evento das 23h, a meia-noite mais próxima é a seguinte. Seria uma linha do futuro.',
      },
      {
        texto: 'Para cada evento, pega a linha mais nova que a tabela tem hoje',
        explicacao:
          'Esse é o valor que o serviço leria agora. Para um evento de meses atrás, ele traz meses de futuro.',
      },
    ],
    correta: 0,
  },
  {
    id: 'skw-q4',
    enunciado: html`
      <p>
        A loja online recalcula as features uma vez por dia. A fraude vem em rajadas de umas 8 compras, uma a cada hora e
        meia. O que acontece?
      </p>
    `,
    alternativas: [
      {
        texto: 'Só a primeira compra da rajada passa sem que o modelo a perceba',
        explicacao:
          'Seria assim em tempo real. Na loja diária, a primeira compra só entra nas features no recálculo seguinte.',
      },
      {
        texto: 'Nada muda, porque a janela da feature também é de 24 horas',
        explicacao:
          'A largura da janela é uma coisa, e o frescor é outra. A janela tem 24 horas, mas terminou no último recálculo.',
      },
      {
        texto: 'As compras da rajada são contadas duas vezes, e sobram alertas',
        explicacao:
          'A defasagem não duplica nada. Ela deixa de fora as compras recentes, justamente as que denunciam a rajada.',
      },
      {
        texto: 'A maior parte da rajada passa sem que o modelo a veja nas features',
        explicacao: `Correta. A rajada dura umas 10 horas, e muitas vezes acaba antes do recálculo. No projeto, a AUC servida caiu de ${n3(certo.auc)} para ${n3(diaria.servido)}.`,
      },
    ],
    correta: 3,
  },
  {
    id: 'skw-q5',
    enunciado: html`
      <p>
        Por enquanto, a loja só pode ser diária. Você tem o histórico completo e conseguiria calcular as features exatas. Por
        que treinar com a mesma defasagem do serviço?
      </p>
    `,
    alternativas: [
      {
        texto: 'Porque assim a AUC servida volta a ser a do tempo real',
        explicacao: `Não volta: no projeto, ficou em ${n3(diaria.alinhado)}, contra ${n3(certo.auc)}. O treino não devolve uma informação que o serviço não tem.`,
      },
      {
        texto: 'Porque assim o modelo aprende com o que vai receber',
        explicacao: `Correta. Ele deixa de esperar um sinal que não chega, e a nota offline passa a ser honesta. No projeto, a AUC servida subiu de ${n3(diaria.servido)} para ${n3(diaria.alinhado)}.`,
      },
      {
        texto: 'Porque as features exatas trazem informação do futuro',
        explicacao:
          'As exatas só usam o que veio antes da compra. Elas não vazam o futuro; o serviço é que não as tem.',
      },
      {
        texto: 'Porque a defasagem aumenta a AUC medida no teste offline',
        explicacao: `A AUC offline cai, de ${n3(certo.auc)} para ${n3(diaria.alinhado)}. A vantagem é que esse número menor se confirma em produção.`,
      },
    ],
    correta: 1,
  },
  {
    id: 'skw-q6',
    enunciado: html`
      <p>
        O serviço reescrito conta a própria compra na janela de 24 horas, e o treino não contava. A AUC quase não muda. Qual é
        o problema?
      </p>
    `,
    alternativas: [
      {
        texto: 'Nenhum: se a AUC é a mesma, as decisões também são as mesmas',
        explicacao:
          'A AUC só mede a ordem dos escores. A decisão depende de cada um passar ou não do limiar.',
      },
      {
        texto: 'A contagem passa a incluir compras do futuro, o que é vazamento',
        explicacao:
          'A própria compra já é conhecida na hora de decidir. Contá-la seria uma definição válida, se o treino fizesse o mesmo.',
      },
      {
        texto: 'As probabilidades sobem, e o mesmo limiar alerta mais',
        explicacao: `Correta. No projeto, só esse erro levou os alertas de ${offline.alertasPorDia} a ${soAJanela.alertasPorDia} por dia. Com os outros dois do serviço, foram a ${servico.alertasPorDia}, e a precisão caiu de ${porcento(offline.precisao)} para ${porcento(servico.precisao)}.`,
      },
      {
        texto: 'As probabilidades caem, e mais fraudes passam sem alerta',
        explicacao:
          'Mais compras em 24 horas é sinal de fraude, e o peso da feature é positivo. Somar 1 empurra as probabilidades para cima.',
      },
    ],
    correta: 2,
  },
  {
    id: 'skw-q7',
    enunciado: html`
      <p>Você suspeita de skew, mas não conhece o código do serviço. Como descobrir em qual feature ele está?</p>
    `,
    alternativas: [
      {
        texto: 'Registrar as features servidas e recalculá-las com o código do treino',
        explicacao:
          'Correta. Para as mesmas requisições, os valores têm que bater. A fração de linhas que diferem em cada feature aponta a culpada.',
      },
      {
        texto: 'Esperar os rótulos e comparar a AUC da produção com a do teste offline',
        explicacao: `A AUC não diz qual é a feature, e pode nem cair. No projeto, com três erros no serviço, foi de ${n3(offline.auc)} para ${n3(servico.auc)}.`,
      },
      {
        texto: 'Ver qual feature tem o maior peso no modelo e começar por ela',
        explicacao: 'O peso diz onde um erro doeria mais, e não onde ele está.',
      },
      {
        texto: 'Retreinar com os dados mais recentes e ver quais pesos mudaram',
        explicacao:
          'O retreino usa o código do treino. O que o serviço calcula de diferente nem passa por ele.',
      },
    ],
    correta: 0,
  },
  {
    id: 'skw-q8',
    enunciado: html`
      <p>
        Uma feature é a razão entre o valor da compra e a média do cartão. No treino, um cartão sem histórico recebia razão 1
        e 720 horas desde a última compra. O serviço dá a ele média 1,0 e zero hora. O que acontece na primeira compra de um
        cartão novo?
      </p>
    `,
    alternativas: [
      {
        texto: 'A razão vale 1, como no treino, e a compra parece normal',
        explicacao: `O 1,0 foi para a média, e não para a razão. No projeto, o serviço alertou ${servico.semHistoricoAlertadas} das ${semHistorico.compras} compras sem histórico em 30 dias; offline, nenhuma alertava.`,
      },
      {
        texto: 'O modelo recusa a entrada, e o serviço devolve um erro',
        explicacao:
          'Os valores são números válidos, e o modelo responde normalmente. É isso que torna o skew silencioso.',
      },
      {
        texto: 'A razão fica perto de zero, e uma fraude passaria sem alerta',
        explicacao: 'A média é o denominador. Dividir por 1,0, em vez de por uns R$ 90, faz a razão crescer.',
      },
      {
        texto: 'A razão vira o próprio valor da compra, que parece fraude',
        explicacao: `Correta. R$ 80 parecem 80 vezes o costume. Junto com zero hora desde a última compra, é o retrato de uma rajada. No projeto, só ${semHistorico.fraudes} das ${semHistorico.compras} compras sem histórico em 30 dias eram fraude.`,
      },
    ],
    correta: 3,
  },
  {
    id: 'skw-q9',
    enunciado: html`<p>O que uma loja de features resolve, e o que ela não resolve?</p>`,
    alternativas: [
      {
        texto: 'Mantém toda feature em tempo real; não monta a base de treino',
        explicacao:
          'Montar o treino é o papel do caminho histórico. E o frescor é uma escolha sua, com custo: uma loja pode ser diária.',
      },
      {
        texto:
          'Dá a mesma definição ao treino e ao serviço; não escolhe o frescor nem corrige uma definição ruim',
        explicacao:
          'Correta. Ela garante que os dois lados façam a mesma conta. Se a conta está errada, fica errada dos dois lados.',
      },
      {
        texto: 'Protege o modelo das mudanças no comportamento dos clientes; não evita o código duplicado',
        explicacao:
          'É o contrário. Ela evita o código duplicado, e o mundo continua mudando: o drift pede monitoramento.',
      },
      {
        texto: 'Detecta e conserta as features mal definidas; não permite reutilizá-las em outros modelos',
        explicacao:
          'A loja não sabe se uma definição faz sentido. Já a reutilização é um dos motivos para ter uma.',
      },
    ],
    correta: 1,
  },
  {
    id: 'skw-q10',
    enunciado: html`
      <p>
        Um modelo de churn roda uma vez por mês, e as features dele mudam ao longo de semanas. Vale a pena investir em
        features de streaming, atualizadas a cada evento?
      </p>
    `,
    alternativas: [
      {
        texto: 'Sim: features mais frescas sempre dão um ganho grande de AUC',
        explicacao:
          'O ganho depende de quanto a feature muda durante a defasagem. Uma que muda em semanas é quase a mesma de ontem.',
      },
      {
        texto: 'Sim: sem streaming, não há como evitar o vazamento no tempo',
        explicacao:
          'Quem evita o vazamento é o join no ponto no tempo, que funciona bem com uma tabela diária.',
      },
      {
        texto: 'Em geral, não: um recálculo diário basta para um sinal lento',
        explicacao:
          'Correta. O streaming se paga quando o sinal muda em minutos ou horas, como na fraude em rajada.',
      },
      {
        texto: 'Não: um modelo que roda uma vez por mês está livre de skew',
        explicacao:
          'O motivo é outro. Um modelo mensal também sofre com vazamento, código duplicado e valores padrão diferentes.',
      },
    ],
    correta: 2,
  },
];
